import { App } from '../../core/App';
import type { Label } from '../../engine';
import type { ProgressBar } from '../../ui';
import { ExperienceAnimation, type ExpInfo } from './experience';
import { goldCounter } from './flight';
import type { SettlementView } from './SettlementView';

interface Parts {
  desc1: Label;
  explb: Label;
  lvlb: Label;
  expbar: ProgressBar;
}

/** Adds the player's experience bar to a view. Gained resources fly to the counters at the top of the screen. */
export function withExperience<B extends abstract new (...args: any[]) => SettlementView & Parts>(base: B) {
  abstract class Experienced extends base {
    #experience!: ExperienceAnimation;

    protected override childrenCreated(): void {
      super.childrenCreated();
      this.#experience = new ExperienceAnimation(this.expbar, this.lvlb);
    }

    protected override fill(): void {
      super.fill();
      this.desc1.text = App.tr(1307);
      if (this.award.info) this.updateExp(this.award.info);
    }

    updateExp(info: ExpInfo): void {
      this.explb.text = App.tr(1305, info.addExp);
      this.#experience.start(info, this.scope);
    }

    setBarValue(gainedExp: number): void {
      this.#experience.setBarValue(gainedExp);
    }

    protected override goldX(): number | undefined {
      return goldCounter();
    }

    protected override clear(): void {
      super.clear();
      this.explb.text = '';
      this.#experience.clear();
    }
  }
  return Experienced;
}
