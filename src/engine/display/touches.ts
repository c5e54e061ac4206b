import { TouchEvent } from '../events';
import type { Display } from './display';
import type { Stage } from './stage';

/**
 * Fingers on the stage. A tap needs begin and end on one target; otherwise the release outside goes to where the touch
 * began. Once cancelled (a scroller took over, or the system did) a touch ends in neither.
 */
export class Touches {
  #pressed = new Map<number, Display | null>();
  #claimed = new Map<number, unknown>();

  constructor(private readonly stage: Stage) {}

  begin(id: number, x: number, y: number): void {
    const target = this.#hit(x, y);
    this.#claimed.delete(id);
    this.#pressed.delete(id);
    target.bubble(new TouchEvent(TouchEvent.BEGIN, id, x, y));
    // Taken away at once, as by a slider's knob: what lies around it was pressed too and has to let go.
    const taken = this.#pressed.has(id);
    this.#pressed.set(id, target);
    if (taken) this.cancel(id);
  }

  move(id: number, x: number, y: number): void {
    if (this.#pressed.has(id)) this.#hit(x, y).bubble(new TouchEvent(TouchEvent.MOVE, id, x, y));
  }

  end(id: number, x: number, y: number): void {
    if (!this.#pressed.has(id)) return;
    const began = this.#pressed.get(id);
    const target = this.#hit(x, y);
    this.#pressed.delete(id);
    this.#claimed.delete(id);
    target.bubble(new TouchEvent(TouchEvent.END, id, x, y));
    if (!began) return;
    if (began === target) {
      target.bubble(new TouchEvent(TouchEvent.TAP, id, x, y));
    } else {
      // What has left the stage meanwhile was not meant any more, but must not come back pressed.
      const type = began.stage ? TouchEvent.RELEASE_OUTSIDE : TouchEvent.CANCEL;
      began.bubble(new TouchEvent(type, id, x, y));
    }
  }

  /** One owner may follow a touch further; what was pressed lets go. Answers whether the touch is the asker's now. */
  claim(id: number, owner: unknown): boolean {
    const holder = this.#claimed.get(id);
    if (holder) return holder === owner;
    this.#claimed.set(id, owner);
    this.cancel(id);
    return true;
  }

  /** Takes a touch away from what it pressed; the finger may still move and be lifted. */
  cancel(id: number): void {
    const began = this.#pressed.get(id);
    this.#pressed.set(id, null);
    began?.bubble(new TouchEvent(TouchEvent.CANCEL, id));
  }

  /** The system took the touch away: what was pressed lets go, and who follows the finger sees it lifted. */
  drop(id: number): void {
    if (!this.#pressed.has(id)) return;
    this.cancel(id);
    this.#pressed.delete(id);
    this.#claimed.delete(id);
    this.stage.dispatch(new TouchEvent(TouchEvent.END, id));
  }

  #hit(x: number, y: number): Display {
    this.stage.validateNow();
    const hit = this.stage.hitTest(x, y);
    return hit && hit !== 'part' ? hit : this.stage;
  }

  listen(canvas: HTMLCanvasElement): void {
    canvas.style.touchAction = 'none';
    const passOn = (type: string, act: (id: number, x: number, y: number) => void) =>
      canvas.addEventListener(type, event => {
        const { pointerId, clientX, clientY } = event as PointerEvent;
        const box = canvas.getBoundingClientRect();
        const point = this.stage.fromScreen(clientX - box.left, clientY - box.top);
        act.call(this, pointerId, point.x, point.y);
      });
    canvas.addEventListener('pointerdown', event => canvas.setPointerCapture(event.pointerId));
    passOn('pointerdown', this.begin);
    passOn('pointermove', this.move);
    passOn('pointerup', this.end);
    passOn('pointercancel', this.drop);
  }
}

/** Follows one finger over the whole stage, from where it touched an object until it lifts. */
export class Finger {
  #id = -1;
  #stage: Stage | null = null;

  constructor(
    private readonly owner: Display,
    private readonly moved: (event: TouchEvent) => void,
    private readonly lifted: (event: TouchEvent) => void,
  ) {}

  get following(): boolean {
    return this.#stage !== null;
  }

  follow(event: TouchEvent): void {
    this.letGo();
    this.#id = event.touchId;
    this.#stage = this.owner.stage;
    this.#stage?.on(TouchEvent.MOVE, this.#onMove, this);
    this.#stage?.on(TouchEvent.END, this.#onEnd, this);
  }

  letGo(): void {
    this.#stage?.off(TouchEvent.MOVE, this.#onMove, this);
    this.#stage?.off(TouchEvent.END, this.#onEnd, this);
    this.#stage = null;
  }

  #onMove(event: TouchEvent): void {
    if (event.touchId === this.#id) this.moved.call(this.owner, event);
  }

  #onEnd(event: TouchEvent): void {
    if (event.touchId !== this.#id) return;
    this.letGo();
    this.lifted.call(this.owner, event);
  }
}
