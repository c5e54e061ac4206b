import { App } from '../../core/App';
import type { KV } from '../../core/GameUtils';
import { wearing } from '../../ui';
import { ExperienceWalk, type ExpInfo } from './experience';
import { type Award, SettlementView } from './SettlementView';

const TOP_BAR = 20102;
const FROM_COUNTER = 75;

/** What a sweep has brought, and how far it took the player. */
export class SettlementSweepView extends wearing(SettlementView, 'SettlementSweepSkin') {
  #walk!: ExperienceWalk;

  protected read(
    rewards?: KV[],
    sorted?: boolean,
    info?: ExpInfo,
    callback?: Award['callback'],
    calltarget?: unknown,
    otherParams?: Award['otherParams'],
  ): Award {
    return { rewards, sorted, info, callback, calltarget, otherParams, flies: true };
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#walk = new ExperienceWalk(this.expbar, this.lvlb);
  }

  protected override fill(): void {
    this.desc1.text = App.tr(1307);
    this.desc2.text = App.tr(1306);
    if (this.award.info) this.updateExp(this.award.info);
  }

  updateExp(info: ExpInfo): void {
    this.explb.text = App.tr(1305, info.addExp);
    this.#walk.start(info, this.scope);
  }

  setBarValue(step: number): void {
    this.#walk.setBarValue(step);
  }

  protected override goldX(): number | undefined {
    const counter = App.ViewMgr.getOpenView(TOP_BAR)?.getDamMoney;
    return counter && counter.localToStage(0, 0).x + FROM_COUNTER;
  }

  protected override clear(): void {
    super.clear();
    this.explb.text = '';
    this.#walk.clear();
  }
}
