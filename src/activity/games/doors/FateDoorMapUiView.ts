import { follow } from '../../../common/activity/follow';
import { reveal } from '../../../common/activity/reveal';
import { ask } from '../../../common/ask';
import { showGained } from '../../../common/gains';
import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import type { Scope } from '../../../core/scope';
import { ui } from '../../../core/ui';
import { DialogView, withSkin } from '../../../ui';
import { fatedoor, type Passed } from './activity';
import { FateDoorMap } from './FateDoorMap';

const TOWER_VIEW = 49400;
/** Kinds of doors in the request: the exit, and doors to a random floor. */
const [EXIT, UNKNOWN] = [0, 1];
/** Times of the transition: the screen turns white, stays so, and then shows the new floor. */
const [FLASH_IN_MS, FLASH_HOLD_MS, FLASH_OUT_MS] = [450, 500, 350];
/** Colours of the transition, by the direction in which the door leads. */
const LIGHT = { up: 0xffe9a8, down: 0x8fb4ff, out: 0xfffaf0 };

/** Not a floor, so `#show` draws the current one. */
const NO_FLOOR = -1;

export class FateDoorMapUiView extends withSkin(DialogView, 'FateDoorMapUiViewSkin') {
  protected override readonly dialog = { shade: 'rectBg' };
  #map!: FateDoorMap;
  /** Currently shown floor. The data already contains the next one while the player passes a door. */
  #floor = 0;
  #isPassing = false;
  #isClosing = false;

  override open(): void {
    super.open();
    this.#isPassing = this.#isClosing = false;
    this.flash.visible = false;
    this.ld.text = App.tr(19007);
    this.#map = new FateDoorMap(this.scope, this.mapGp, door => this.#ask(door));
    this.#floor = NO_FLOOR;
    follow(this.scope, fatedoor, { draw: () => this.#isPassing || this.#show() });
  }

  #show(): void {
    const { t } = fatedoor.data;
    if (t === this.#floor) return;
    // The run has ended on another device.
    if (!t && this.#floor > 0) {
      this.closeSelf();
      return;
    }
    this.#floor = t;
    this.lc.text = App.tr(19006, t);
    this.#map.initData();
  }

  #ask(door: number): void {
    if (this.#isPassing) return;
    ask(App.tr(door ? 19023 : 19022), () => this.#pass(door ? UNKNOWN : EXIT));
  }

  async #pass(kind: number): Promise<void> {
    const from = fatedoor.data.t;
    this.#isPassing = true;
    const reply = fatedoor.proxy.doorRandomDeliveryReq(kind).then(passed => {
      // A door may lead back to the start of the same floor.
      if (passed?.t) this.#floor = NO_FLOOR;
      return passed;
    });
    const play = (animation: Scope, { t }: Passed, end: () => void) =>
      this.#walkThrough(animation, t - from, t > 0, end);
    await reveal(this.scope, reply, play, passed => this.#arrive(from, passed));
    this.#isPassing = false;
    App.EventMgr.event(fatedoor.changed);
  }

  #walkThrough(animation: Scope, floors: number, isInside: boolean, end: () => void): void {
    Object.assign(this.flash, {
      visible: true,
      alpha: 0,
      fillColor: LIGHT[isInside ? (floors > 0 ? 'up' : 'down') : 'out'],
    });
    animation.onEnd(() => {
      this.flash.visible = false;
    });
    animation.tap(this.flash, end);
    animation
      .tween(this.flash)
      .to({ alpha: 1 }, FLASH_IN_MS)
      .wait(FLASH_HOLD_MS)
      .call(() => isInside && this.#show())
      .to({ alpha: 0 }, isInside ? FLASH_OUT_MS : 0)
      .call(end);
  }

  /** Shows how many floors the player went up or down. Outside the tower, shows the gained items instead. */
  #arrive(from: number, { t, ob }: Passed): void {
    if (t && t !== from) ui.toast(App.tr(t > from ? 19026 : 19027, Math.abs(t - from)));
    if (t) return;
    if (!this.#isClosing) this.closeSelf(ob);
    // Waits one frame, so that the items appear above the view that opens instead.
    else if (ob?.length) App.TimerManager.doFrame(1, 1, () => this.#showGains(ob), this);
  }

  #showGains(gains: KV[]): void {
    if (App.ViewMgr.front?.viewDesc.key === TOWER_VIEW) showGained({ ob: gains });
    else ui.gains(gains);
  }

  /** Returns to the outside of the tower. The run can be continued later. */
  override closeSelf(gains?: Passed['ob']): void {
    super.closeSelf();
    App.ViewMgr.open(TOWER_VIEW, gains);
  }

  override close(...args: unknown[]): void {
    this.#isClosing = true;
    super.close(...args);
  }
}
