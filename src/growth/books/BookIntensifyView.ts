import { MeltView } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { HeroEvent } from '../../hero/HeroEvent';
import { by, type ChoiceData, type Picks, SelectItemIconView, withSkin } from '../../ui';
import { BookConfig } from './BookConfig';
import { BookEvent } from './BookEvent';
import type { Book } from './BookModel';
import { BookProxy } from './BookProxy';
import { type BookRow, booksFor, scoreAt, showBook, talentAt } from './books';

interface Fodder extends ChoiceData {
  id: number;
  itemData: BookRow;
  /** The book's level. */
  star: number;
}

/** Feeding a book of this quality or better needs a confirmation. */
const PRECIOUS = 5;
const GRID = { requestedColumnCount: 5, horizontalGap: 16, verticalGap: 10, paddingLeft: 6, paddingTop: 8 };
const FULL_EFFECT = 'bs_mc_jdtman';
const maxSelected = (): number => Number(BookConfig.getInit('strengthen'));

/** Feeds books to one that a general wears. The player sees the result before he confirms. */
export class BookIntensifyView extends withSkin(MeltView<Fodder>, 'BookIntensifyViewSkin') {
  protected override readonly dialog = { title: 11555 };
  #hero = 0;
  #slot = 0;
  /** How many books were selected before the last tap. */
  #pickedBefore = 0;
  readonly #fullEffect = this.scope.child();

  protected readonly rules = {
    pieces: () =>
      booksFor(this.#slot)
        .filter(({ wearer }) => !wearer)
        .map(
          ({ book, row }): Fodder => ({
            itemData: row,
            id: book.bid,
            star: book.lv,
            scale: 0.9,
            popItemTips: false,
            // This only means that the cell can be selected.
            requireSelection: true,
          }),
        ),
    order: by<Fodder>(
      ({ itemData }) => -itemData.booktype,
      ({ itemData }) => itemData.quality,
      ({ star }) => star,
      ({ id }) => id,
    ),
    row: SelectItemIconView,
    look: { grid: GRID },
    maxCount: maxSelected,
    fullToast: 11549,
    emptyToast: 11552,
    emptyText: 11586,
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
    // Books that are fed give experience instead of items.
    yields: () => [],
    question: (picked: Fodder[]) => {
      const { quality } = this.#row;
      return picked.some(food => food.itemData.quality >= PRECIOUS || food.itemData.quality > quality)
        ? 11575
        : undefined;
    },
    send: (picked: Fodder[]) =>
      BookProxy.inst().bookStrengthenReq(this.#book!.bid, picked.map(({ id }) => id).join(',')),
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnMelt.label = App.tr(11514);
    // Despite its name, this button selects the books for the next level.
    this.cannelBtn.label = App.tr(11515);
    this.tipFull.text = App.tr(11585);
    this.progress.slideDuration = 0;
  }

  override open(hero: number, slot: number): void {
    this.#hero = hero;
    this.#slot = slot;
    super.open();
    this.scope.tap(this.cannelBtn, this.#pickForNextLevel, this);
    this.scope.on(BookEvent.BOOK_STRENGTHEN, () => ui.toast(App.tr(11551)));
  }

  /** The book, or `undefined` if the tables do not know its type. */
  get #book(): Book | undefined {
    const book = App.UserData.book.getPos(this.#hero, this.#slot);
    return book && BookConfig.book_base[book.tid] && book;
  }

  get #row(): BookRow {
    return BookConfig.book_base[this.#book!.tid]!;
  }

  /** Closes the view if the book is gone. */
  protected override fill(): void {
    if (this.#book) super.fill();
    else this.scope.frames(1, this.closeSelf, this);
  }

  /** Returns the book's level and experience after it has been fed. */
  #levelAfter(food: readonly Fodder[]): { lv: number; exp: number } {
    const { book } = App.UserData;
    const exp = food.reduce((sum, { id }) => sum + book.getExp(id), 0);
    return book.getLv(this.#book!.bid, exp);
  }

  #reachesMaxLevel(food: readonly Fodder[]): boolean {
    return this.#levelAfter(food).lv >= Number(this.#row.limit);
  }

  /** Refuses another book once the selected ones reach the last level. A deselection can show the toast too. */
  protected override refuses(food: Fodder): boolean {
    if (food !== this.chosen.at(-1)) return false;
    const added = this.chosen.length > this.#pickedBefore;
    const reachesMaxLevel = this.#reachesMaxLevel(added ? this.chosen.slice(0, -1) : this.chosen);
    if (reachesMaxLevel) ui.toast(App.tr(11550));
    return reachesMaxLevel && added;
  }

  /** Selects books from the top of the list until they bring a new level, or as many as possible. */
  #pickForNextLevel(): void {
    const offered = this.list.itemList.rows.source as Fodder[];
    if (!offered.length) ui.toast(App.tr(11586));
    else if (this.#reachesMaxLevel([])) ui.toast(App.tr(11587));
    else {
      const { lv } = this.#book!;
      const selections = offered.slice(0, maxSelected()).map((_, index) => offered.slice(0, index + 1));
      const enough = selections.find(selection => this.#levelAfter(selection).lv > lv) ?? selections.at(-1)!;
      this.pick(food => enough.includes(food));
    }
  }

  protected override picked({ entries }: Picks<Fodder>): void {
    const book = this.#book;
    this.#pickedBefore = entries.length;
    if (!book) return;
    const row = this.#row;
    const { lv, exp } = this.#levelAfter(entries);
    const isMaxLevel = lv >= Number(row.limit);
    const needed = Number(BookConfig.book_level[isMaxLevel ? lv : lv + 1]?.exp ?? 0);
    const gain = lv - book.lv;
    const score = scoreAt(row, book.lv);
    showBook(this.icon, row, book.lv);
    Object.assign(this.progress, { maximum: needed, value: isMaxLevel ? needed : exp });
    this.tipFull.visible = isMaxLevel;
    this.#fullEffect.clear();
    if (isMaxLevel) this.#fullEffect.clip(this.effGp, FULL_EFFECT);
    this.lv.textFlow = gain ? App.tr2(11584, book.lv, gain) : App.tr2(11516, book.lv);
    this.score.textFlow = gain ? App.tr2(11517, score, scoreAt(row, lv) - score) : App.tr2(11513, score);
    this.tips1.textFlow = App.tr3(talentAt(row, book.lv));
    this.tips2.textFlow = App.tr3(talentAt(row, lv));
  }
}
