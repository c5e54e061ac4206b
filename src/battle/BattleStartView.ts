import type { WideLayout } from '../core/views/BaseUiView';
import { BaseUiView } from '../core/views/BaseUiView';
import { withSkin } from '../ui/withSkin';

const HOLD_MS = 693;
const DELAY_MS = 113;
const START_DISTANCE = 250;

/**
 * The opening animation of a fight. It ends before the first blow. `floor1` is a flash of light, `floor2` the banner,
 * `floor3` and `floor5` are the two characters on it, and `floor4` is an afterimage of the first.
 */
export class BattleStartView extends withSkin(BaseUiView, 'BattleStartSkin', 'release_battleStart') {
  override readonly wide: WideLayout = { width: 'stage' };
  #textPositions = { left: 0, right: 0 };

  constructor() {
    super();
    this.touchThrough = true;
    this.touchChildren = false;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#textPositions = { left: this.floor3.x, right: this.floor5.x };
  }

  override open(): void {
    super.open();
    const { scope } = this;
    const { left, right } = this.#textPositions;
    Object.assign(this.floor1, { alpha: 0, scale: 10 });
    scope
      .tween(this.floor1)
      .to({ alpha: 1, scale: 1 }, 140)
      .wait(HOLD_MS)
      .to({ alpha: 0 }, 100)
      .call(() => this.closeSelf());
    this.floor2.alpha = 0;
    scope.tween(this.floor2).to({ alpha: 1 }, 140).wait(HOLD_MS).to({ alpha: 0 }, 100);
    for (const [floor, from, to] of [
      [this.floor3, left - START_DISTANCE, left],
      [this.floor5, right + START_DISTANCE, right],
    ] as const) {
      Object.assign(floor, { alpha: 0, x: from });
      scope.tween(floor).wait(DELAY_MS).to({ alpha: 1, x: to }, 133).wait(586).to({ alpha: 0 }, 100);
    }
    Object.assign(this.floor4, { alpha: 0, x: left - START_DISTANCE });
    scope.tween(this.floor4).wait(DELAY_MS).to({ alpha: 0.25, x: left }, 133).to({ alpha: 0 }, 105);
  }
}
