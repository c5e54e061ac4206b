import type { Candidate } from '../../common/ChooseHeroView';
import { App } from '../../core/App';
import { HeroUtils } from '../../hero/HeroUtils';
import { JuXianGeEvent } from '../JuXianGeEvent';
import { candidates, HallChoiceView } from './HallChoiceView';

/** Stars of the generals who can be replaced. */
const STARS = [4, 5];

/** Picker for the general to replace. */
export class SelectReplaceGeneralsView extends HallChoiceView {
  protected override readonly dialog = { title: 1820 };
  protected readonly tab = 30308;

  override open(chosen = 0): void {
    super.open();
    this.btnConfirm.label = App.tr(1838);
    this.labTip.text = App.tr(1812);
    this.show(chosen);
  }

  protected candidates(country: number): Candidate[] {
    const { hero } = App.UserData;
    const heroes = hero.filterHeroList(undefined, undefined, country ? [country] : undefined, STARS);
    return candidates(heroes, HeroUtils.sort2);
  }

  protected onChosen(id: number): void {
    App.EventMgr.event(JuXianGeEvent.RECRUIT_SELECTID, id);
  }
}
