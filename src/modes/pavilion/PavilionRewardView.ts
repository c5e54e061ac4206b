import { goldCounter } from '../../common/settlement/flight';
import { type Award, SettlementView } from '../../common/settlement/SettlementView';
import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { withSkin } from '../../ui';

/** Numbers of storeys, checkpoints and stars that were cleared at once. */
type Cleared = [storeys: number, checkpoints: number, stars: number];

/** Rewards for clearing storeys without fights. */
export class PavilionRewardView extends withSkin(SettlementView, 'PavilionRewardSkin') {
  protected parseArguments(
    rewards?: KV[],
    sorted?: boolean,
    info?: Cleared,
    callback?: Award['callback'],
    calltarget?: unknown,
    otherParams?: Award['otherParams'],
  ): Award {
    return { rewards, sorted, info, callback, calltarget, otherParams, flies: true };
  }

  protected override goldX(): number | undefined {
    return goldCounter();
  }

  protected override fill(): void {
    const [storeys = 0, checkpoints = 0, stars = 0]: Partial<Cleared> = this.award.info ?? [];
    this.desc2.text = App.tr(19221);
    this.desc1.text = App.tr(1307);
    this.lbFloor.text = App.tr(19218, storeys);
    this.lbCard.text = App.tr(19219, checkpoints, stars);
  }
}
