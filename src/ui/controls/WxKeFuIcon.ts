import { App } from '../../core/App';
import { Scope } from '../../core/scope';
import { Component, classes, Finger, type Image, TouchEvent, UIEvent } from '../../engine';
import { LoginUtil } from '../../start/LoginUtil';

/** Distance between the left end of the bar and the handle, when the bar is docked on the right. */
const HANDLE_OFFSET = 163;
const EDGE = 20;
const RESTING_ALPHA = 0.5;

/** A handle at the edge of the stage, which unfolds into a bar with buttons, such as one for customer service. */
export class WxKeFuIcon extends Component {
  /** Background and buttons of the bar: customer service, refresh, fold. `suo` is the handle that unfolds it. */
  declare bg: Image;
  declare lxkefu: Image;
  declare refresh: Image;
  declare shen: Image;
  declare suo: Image;

  isMoving = false;
  readonly #scope = new Scope();
  readonly #finger = new Finger(this, this.#drag, this.#dock);
  #offset = { x: 0, y: 0 };

  constructor() {
    super();
    this.onPermanent(UIEvent.ADDED, this.#open, this);
    this.onPermanent(UIEvent.REMOVED, this.#close, this);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.currentState = 'lf';
    this.setKefuState(false);
  }

  /** Folds or unfolds the bar. A tap that ends a drag doesn't unfold it. */
  setKefuState(unfold: boolean): void {
    if (unfold && this.isMoving) return;
    if (!unfold) this.suo.alpha = RESTING_ALPHA;
    for (const part of [this.bg, this.lxkefu, this.refresh, this.shen]) part.visible = unfold;
    this.suo.visible = !unfold;
  }

  #open(): void {
    this.#scope.tap(this.suo, () => this.setKefuState(true));
    this.#scope.tap(this.shen, () => this.setKefuState(false));
    // After this, the next login counts as a new one, not as a silent reconnect.
    this.#scope.tap(this.refresh, () => {
      LoginUtil.accountData.reconnect = false;
    });
    this.#scope.listen(this, TouchEvent.BEGIN, this.#grab, this);
  }

  #close(): void {
    this.#finger.letGo();
    this.#scope.clear();
  }

  #grab(event: TouchEvent): void {
    this.isMoving = false;
    this.#offset = { x: event.stageX - this.x, y: event.stageY - this.y };
    this.#finger.follow(event);
  }

  #drag(event: TouchEvent): void {
    this.setKefuState(false);
    this.isMoving = true;
    this.x = event.stageX - this.#offset.x;
    this.y = event.stageY - this.#offset.y;
    this.suo.alpha = 1;
  }

  /** Moves the bar to the edge that is nearer to its handle. */
  #dock(): void {
    const width = App.StageUtils.getWidth();
    const handle = this.currentState === 'rt' ? this.x + HANDLE_OFFSET : this.x;
    const left = handle <= width / 2;
    this.currentState = left ? 'lf' : 'rt';
    this.x = left ? EDGE : width - this.bg.width - EDGE;
    this.suo.alpha = RESTING_ALPHA;
  }
}

classes.add({ WxKeFuIcon });
