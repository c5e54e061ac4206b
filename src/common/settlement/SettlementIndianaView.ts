import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { withSkin } from '../../ui';
import { type Award, SettlementView } from './SettlementView';
import { type ScoreLine, showScore } from './scores';

/** Results of a treasure hunt: gained items, score and luck. */
export class SettlementIndianaView extends withSkin(SettlementView, 'SettlementIndianaSkin') {
  protected parseArguments(
    rewards?: KV[],
    sorted?: boolean,
    info?: [ScoreLine, ScoreLine],
    callback?: Award['callback'],
    calltarget?: unknown,
    otherParams?: Award['otherParams'],
  ): Award {
    return { rewards, sorted, info, callback, calltarget, otherParams };
  }

  protected override fill(): void {
    this.desc1.text = App.tr(1715);
    this.desc2.text = App.tr(1306);
    if (this.award.info) this.updateInfo(this.award.info);
  }

  updateInfo([score, luck]: [ScoreLine, ScoreLine]): void {
    showScore(score, this.ig, this.arrow1, this.upig);
    showScore(luck, this.lucky, this.arrow2, this.uplucky);
  }
}
