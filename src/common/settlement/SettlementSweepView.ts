import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { type DialogRules, withSkin } from '../../ui';
import type { ExpInfo } from './experience';
import { type Award, SettlementView } from './SettlementView';
import { withExperience } from './withExperience';

/** Results of a sweep: gained items and experience. */
export class SettlementSweepView extends withExperience(withSkin(SettlementView, 'SettlementSweepSkin')) {
  /** A quick tap must not close this view, because the next tap could then start a sweep that costs gold. */
  protected override readonly dialog: DialogRules = {
    shade: 'bg',
    closeButtons: ['tips'],
    closeIgnoresQuickTaps: true,
  };

  protected parseArguments(
    rewards?: KV[],
    sorted?: boolean,
    info?: ExpInfo,
    callback?: Award['callback'],
    calltarget?: unknown,
    otherParams?: Award['otherParams'],
  ): Award {
    return { rewards, sorted, info, callback, calltarget, otherParams, flies: true };
  }

  protected override fill(): void {
    super.fill();
    this.desc2.text = App.tr(1306);
  }
}
