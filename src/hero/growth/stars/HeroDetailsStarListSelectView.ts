import { App } from '../../../core/App';
import { LoginEvent } from '../../../core/LoginEvent';
import { type CommonListBase, DialogView, listIn, Picks, wearing } from '../../../ui';
import { HeroConst } from '../../HeroConst';
import { HeroUtils, type MaterialPick } from '../../HeroUtils';
import type { MaterialSlot } from '../MaterialSlots';
import { HeroStarSelectListItemRenderer } from '../turnover/candidates';
import { release, setFree } from '../turnover/release';

const LIST = 30100;
const DETAILS = 30103;
const COMPOSE = 30119;

export const CANDIDATE_GRID = { requestedColumnCount: 4, horizontalGap: 28, verticalGap: 8, paddingTop: 10 };

/** Whom to give up for one slot of a star. It answers with their numbers, by an event on itself. */
export class HeroDetailsStarListSelectView extends wearing(DialogView, 'HeroDetailsStarListSelectSkin') {
  protected override readonly dialog = { title: 1551 };
  #list!: CommonListBase<MaterialPick>;
  #picks!: Picks<MaterialPick>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTr1550.text = App.tr(1550);
    this.labNone.text = App.tr(2321);
    this.btn.label = App.tr(1586);
    this.quickBtn.label = App.tr(2315);
  }

  /** `star` is the one by which the tables name who is given; `opener` is where a changed line-up leads back to. */
  override open(
    tid: number,
    star: number,
    filter: readonly number[],
    chosen: readonly number[],
    slot: MaterialSlot,
    canSelSpecial: boolean,
    opener: number,
    heroId: number,
  ): void {
    super.open();
    this.scope.tap(this.btn, this.#answer, this);
    // What it offers is old by then; the page below counts anew.
    this.scope.on(LoginEvent.LOGIN_END, this.closeSelf, this);
    this.scope.tap(this.quickBtn, () => this.#picks.fill(({ heroItemData }) => heroItemData.requireSelection));
    this.#list = listIn(this.scope, this.itemGroup, { row: HeroStarSelectListItemRenderer, grid: CANDIDATE_GRID });
    const heroes = HeroUtils.getHeroStarSelectList(slot, filter, slot.type, tid, star, canSelSpecial);
    this.#list.refreshList(heroes);
    this.#list.scrollToTop();
    this.gNone.visible = !heroes.length;
    const back = () => void backTo(opener, heroId);
    this.#picks = new Picks<MaterialPick>(this.scope, this.#list.itemList, {
      most: slot.count,
      full: 1587,
      refuses: hero => this.#isHeld(hero, back),
      changed: ({ entries }) => {
        this.labTips.text = App.tr(1552, entries.length, slot.count);
      },
    });
    this.#picks.take(({ id }) => chosen.includes(id));
  }

  #isHeld(hero: MaterialPick, back: () => void): boolean {
    const { heroItemData, id } = hero;
    if (heroItemData.requireSelection) return false;
    release(id, { back, leave: () => this.closeSelf(), freed: () => this.#free(hero) });
    return true;
  }

  #free(hero: MaterialPick): void {
    setFree(hero);
    this.#list.dataSource.itemUpdated(hero);
  }

  #answer(): void {
    this.emit(
      HeroConst.Selected,
      this.#picks.entries.map(({ id }) => id),
    );
    this.closeSelf();
  }
}

/** Where the player chose from: the details of the general who rises, or the page on which generals are composed. */
function backTo(opener: number, heroId: number): unknown {
  return opener === COMPOSE
    ? App.ViewMgr.open(LIST, COMPOSE)
    : App.ViewMgr.open(DETAILS, opener, heroId, HeroConst.Details);
}
