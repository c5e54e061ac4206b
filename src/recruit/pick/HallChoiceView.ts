import { type Candidate, ChooseHeroView } from '../../common/ChooseHeroView';
import { App } from '../../core/App';
import { RECRUITING_HALL } from '../../core/views/screens';
import { lineUps } from '../../hero/contributions';
import { offerToFree } from '../../hero/growth/turnover/release';
import type { Hero } from '../../hero/Hero';
import { HeroConfig } from '../../hero/HeroConfig';
import { withSkin } from '../../ui';

/** Returns the generals whose type is in the tables. Those that are locked (`lc`) or in a line-up come last. */
export function candidates(heroes: readonly Hero[], order: (a: number, b: number) => number): Candidate[] {
  const inLineUps = new Set(lineUps().heroes());
  return heroes
    .flatMap(({ id, tid, lv, sr, lc }): Candidate[] => {
      const inf = HeroConfig.hero_base[tid];
      return inf ? [{ inf, id, level: lv, star: sr, isGray: lc === 1 || inLineUps.has(id) }] : [];
    })
    .sort((a, b) => Number(a.isGray) - Number(b.isGray) || order(a.id, b.id));
}

/** Base of the hall's pickers. The player can first unlock a general, or take him out of his line-ups. */
export abstract class HallChoiceView extends withSkin(ChooseHeroView, 'ReincarnationSelectHeroSkin') {
  /** The tab to return to after the player has edited a line-up. */
  protected abstract readonly tab: number;

  protected override isBlocked({ id, isGray = false }: Candidate, onFreed: () => void): boolean {
    const reopenScreen = () => void App.ViewMgr.open(RECRUITING_HALL, this.tab);
    if (isGray) offerToFree(id, { onFreed, closePicker: () => this.closeSelf(), reopenScreen });
    return isGray;
  }
}
