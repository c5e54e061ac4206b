import type { Candidate } from '../../common/ChooseHeroView';
import { App } from '../../core/App';
import { HeroConfig } from '../../hero/HeroConfig';
import { HeroUtils } from '../../hero/HeroUtils';
import { by } from '../../ui';
import { JuXianGeEvent } from '../JuXianGeEvent';
import { candidates, HallChoiceView } from './HallChoiceView';

/** Modes of the picker: the general to reincarnate, or the new one. */
export const RebirthPick = { OLD: 1, NEW: 2 } as const;

/** Picker for both generals of a reincarnation. */
export class ReincarnationSelectHeroView extends HallChoiceView {
  protected readonly tab = 30309;
  #mode: number = RebirthPick.OLD;
  #oldId = 0;

  override open(mode: number, oldId = 0, galleryId = 0): void {
    super.open();
    this.#mode = mode;
    this.#oldId = oldId;
    const lowest = Math.min(...Object.keys(HeroConfig.hero_reincarnation).map(Number));
    this.labTip.text = mode === RebirthPick.OLD ? App.tr(14507, lowest) : '';
    this.show(mode === RebirthPick.OLD ? oldId : galleryId);
  }

  protected candidates(country: number): Candidate[] {
    return this.#mode === RebirthPick.OLD ? this.#owned(country) : this.#targets(country);
  }

  /** Returns the player's generals whose star has a price for reincarnations. */
  #owned(country: number): Candidate[] {
    const { hero } = App.UserData;
    const stars = Object.keys(HeroConfig.hero_reincarnation).map(Number);
    const heroes = hero.filterHeroList(undefined, undefined, country ? [country] : undefined, stars);
    return candidates(heroes, HeroUtils.sortReincarnationOldHero);
  }

  /** Returns the gallery's generals who can reach the old one's star, without duplicates. */
  #targets(country: number): Candidate[] {
    const old = App.UserData.hero.get(this.#oldId);
    if (!old) return [];
    const shown = new Set<number>([old.tid]);
    const gallery = Object.values(HeroConfig.hero_graphic).sort(
      by(
        row => row.order,
        row => row.id,
      ),
    );
    return gallery.flatMap(({ id, heroid }): Candidate[] => {
      const inf = HeroConfig.hero_base[heroid];
      if (!inf || inf.isshield || inf.starmax < old.sr || shown.has(heroid)) return [];
      if (country && inf.country !== country) return [];
      shown.add(heroid);
      return [{ inf, id, level: old.lv, star: old.sr }];
    });
  }

  protected onChosen(id: number): void {
    const { REINCARNATION_SELECT_OLD_HERO, REINCARNATION_SELECT_NEW_HERO } = JuXianGeEvent;
    const chosen = this.#mode === RebirthPick.OLD ? REINCARNATION_SELECT_OLD_HERO : REINCARNATION_SELECT_NEW_HERO;
    App.EventMgr.event(chosen, id);
  }
}
