import { type RewardStateText, Row, rewardState, withSkin } from '../../ui';
import { TaskSystemEvent } from './TaskSystemEvent';

interface Chest {
  cbFunc?: (state: RewardStateText, ...more: any[]) => void;
  cbObj?: unknown;
  /** Further arguments of the callback, after the state. A list becomes separate arguments. */
  cbParams?: unknown;
}

const CLOSED = 'i45004_png';
const OPEN = 'i45005_png';
const GLOW = 'mrlb_xz';
const GLOW_AT = { x: -89.5, y: -95 };
const SWING_MS = 750;

/** Chest on a progress bar. Its owner sets the state, and is called on taps. */
export class TreasureChestItemRenderer extends withSkin(Row<Chest>, 'TreasureChestSkin') {
  state: RewardStateText = rewardState.beforeGet;
  readonly #glow = this.scope.child();

  protected override draw(): void {
    this.scope.tap(this.head0, this.#tapped, this);
    // After a claim, the owner redraws all chests. Until then, none of them glows.
    this.scope.on(TaskSystemEvent.TASK_GETHY, () => this.#glow.clear());
    this.#show();
  }

  noOpen(): void {
    this.#setState(rewardState.beforeGet);
  }
  canOpen(): void {
    this.#setState(rewardState.canGet);
  }
  opened(): void {
    this.#setState(rewardState.afterGet);
  }

  #setState(state: RewardStateText): void {
    this.state = state;
    this.#show();
  }

  #show(): void {
    this.#glow.clear();
    // `head0` shows the same picture again, as a light on the chest.
    this.head.source = this.head0.source = this.state === rewardState.afterGet ? OPEN : CLOSED;
    Object.assign(this.head, { verticalCenter: 0 });
    Object.assign(this.head0, { verticalCenter: 0, alpha: 0.1 });
    if (this.state !== rewardState.canGet) return;
    this.#glow.clip(this.box, GLOW, GLOW_AT);
    for (const [part, light] of [
      [this.head, 1],
      [this.head0, 0.3],
    ] as const) {
      const { alpha } = part;
      const swing = this.#glow.tween(part, { loop: true });
      swing.to({ verticalCenter: 3, alpha: light }, SWING_MS).to({ verticalCenter: 0, alpha }, SWING_MS);
    }
  }

  #tapped(): void {
    const { cbFunc, cbObj, cbParams } = this.data;
    const more = Array.isArray(cbParams) ? cbParams : [cbParams];
    cbFunc?.call(cbObj, this.state, ...more);
  }
}
