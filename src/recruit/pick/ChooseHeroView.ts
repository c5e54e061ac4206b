import { App } from '../../core/App';
import { type ItemTap, Rows, UIEvent } from '../../engine';
import { release } from '../../hero/growth/turnover/release';
import type { Hero } from '../../hero/Hero';
import { HeroConfig, type HeroRow } from '../../hero/HeroConfig';
import { lineUps } from '../../hero/neighbours';
import { COUNTRY_TABS, DialogView, HeroTab1ItemRenderer, wearing } from '../../ui';

const HALL = 30300;

/** Somebody to choose. */
export interface Candidate {
  inf: HeroRow;
  /** His own number, or that of his place in the gallery. */
  id: number;
  level: number;
  star: number;
  /** Locked, or in a saved line-up. */
  isGray?: boolean;
  /** The one who is chosen. */
  unlock?: boolean;
}

/** Those of the player's generals whom the tables know, the free ones first. */
export function candidates(heroes: readonly Hero[], order: (a: number, b: number) => number): Candidate[] {
  const standing = new Set(lineUps().heroes());
  return heroes
    .flatMap(({ id, tid, lv, sr, lc }): Candidate[] => {
      const inf = HeroConfig.hero_base[tid];
      return inf ? [{ inf, id, level: lv, star: sr, isGray: lc === 1 || standing.has(id) }] : [];
    })
    .sort((a, b) => Number(a.isGray) - Number(b.isGray) || order(a.id, b.id));
}

/** Chooses one general, by country. */
export abstract class ChooseHeroView extends wearing(DialogView, 'ReincarnationSelectHeroSkin') {
  protected override readonly dialog = { title: 14506 };
  selectId = 0;

  constructor() {
    super();
    this.setResGp('release_herocard');
  }

  /** The hall's tab to which the player comes back from his line-ups. */
  protected abstract get tab(): number;
  /** All of a country, or of all countries with 0. */
  protected abstract candidates(country: number): Candidate[];
  protected abstract answer(id: number): void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnConfirm.label = App.tr(14517);
    this.labNone.text = App.tr(2321);
    this.listBtn.renderer = HeroTab1ItemRenderer;
    this.listBtn.rows = new Rows(COUNTRY_TABS);
    this.listHero.renderer = 'ReincarnationSelectHeroItemRenderer';
    this.listHero.selectable = false;
  }

  protected show(selected: number): void {
    this.selectId = selected;
    this.scope.listen(this.listBtn, UIEvent.CHANGE, this.#fill, this);
    this.scope.listen(this.listHero, UIEvent.ITEM_TAP, this.#choose, this);
    this.scope.tap(this.btnConfirm, this.#confirm, this);
    this.listBtn.selectedIndex = 0;
    this.#fill();
  }

  #fill(): void {
    const heroes = this.candidates(this.listBtn.selectedIndex);
    this.gNone.visible = !heroes.length;
    this.scHero.stopAnimation();
    this.listHero.scrollV = 0;
    this.listHero.rows = new Rows(heroes);
    this.#mark();
  }

  #mark(): void {
    for (const hero of this.listHero.rows.source as Candidate[]) hero.unlock = hero.id === this.selectId;
    this.listHero.rows.refresh();
  }

  #choose({ data }: { data?: ItemTap<Candidate> }): void {
    const { item: hero } = data!;
    if (hero.isGray) {
      const freed = () => {
        hero.isGray = false;
        this.#mark();
      };
      release(hero.id, { freed, leave: () => this.closeSelf(), back: () => void App.ViewMgr.open(HALL, this.tab) });
      return;
    }
    this.selectId = hero.id;
    this.#mark();
  }

  #confirm(): void {
    this.answer(this.selectId);
    this.closeSelf();
  }
}
