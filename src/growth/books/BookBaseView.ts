import { explain } from '../../common';
import { showLines } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameUtils } from '../../core/GameUtils';
import { BOOKS_SYSTEM } from '../../core/systems';
import { BaseUiView } from '../../core/views/BaseUiView';
import { ItemRenderer } from '../../engine';
import { HeroEvent } from '../../hero/HeroEvent';
import { JumpUtils, listIn, Row, withSkin } from '../../ui';
import { BookConfig } from './BookConfig';
import { BookEvent } from './BookEvent';
import type { Book } from './BookModel';
import { talentAt } from './books';

const CATALOGUE_VIEW = 45602;
/** Each of these slots shows the effect of its book below it, or a hint if it is empty. */
const UPPER_SLOTS = [1, 2, 3, 4];
/** The effects of the books in these slots are in a common list below them. */
const LOWER_SLOTS = [5, 6, 7, 8];

interface Slot {
  slot: number;
  book?: Book;
  isUnlocked: boolean;
  red: boolean;
}

/** Slot with its book, or with a plus if the player has a book for it. */
export class BookItemRenderer extends withSkin(ItemRenderer<Slot>, 'BookItemRendererSkin') {
  protected override dataChanged(): void {
    const { slot, book, isUnlocked, red } = this.data;
    const itemData = book && BookConfig.book_base[book.tid];
    this.icon.visible = Boolean(itemData);
    if (itemData) this.icon.data = { itemData, id: book.bid, star: book.lv, isBottom: false, popItemTips: false };
    this.showGp.visible = !isUnlocked;
    this.imgAdd.visible = isUnlocked && !book && red;
    this.imgRed.visible = red;
    this.labName.text = App.tr(BookConfig.bookType[slot] ?? 0);
  }
}

/** Row with the effect of a worn book. */
export class BookTipsItemRenderer extends withSkin(Row<Book>, 'BookTipsItemRendererSkin') {
  protected draw({ tid, lv }: Book): void {
    const row = BookConfig.book_base[tid];
    if (!row) return;
    const talent = talentAt(row, lv);
    this.tips.textFlow = lv > 0 ? App.tr2(11545, row.name, lv, talent) : App.tr2(11546, row.name, talent);
  }
}

/** Page with the eight war books of a general. */
export class BookBaseView extends withSkin(BaseUiView, 'BookViewSkin', 'release_book') {
  #hero = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.frontTips.text = App.tr(11500);
    this.title.text = App.tr(11502);
    this.tips.text = App.tr(11501);
    this.tipLock.text = App.tr(11597);
    this.jumpTxt.textFlow = App.tr2(11505);
    this.tuBtn.label = App.tr(11521);
  }

  override open(hero: number, _mode?: number): void {
    super.open();
    const { scope } = this;
    for (const cell of this.#cells) scope.tap(cell, () => this.#tap(cell.data));
    scope.tap(this.tuBtn, () => App.ViewMgr.open(CATALOGUE_VIEW));
    scope.tap(this.tipBtn, () => explain(App.tr(11503), App.tr(11504)));
    scope.tap(this.jumpTxt, () => void JumpUtils.jumpToView(BookConfig.getInit('jump')));
    const { HERO_BOOK_PUTON, HERO_BOOK_PUTOFF } = HeroEvent;
    scope.on([HERO_BOOK_PUTON, HERO_BOOK_PUTOFF, BookEvent.BOOK_STRENGTHEN], this.#show, this);
    scope.on(CommEvent.DAOJU_GX, this.#show, this);
    this.set(hero);
  }

  get #cells(): BookItemRenderer[] {
    return [...this.gpItem.children, ...this.gpItem2.children] as BookItemRenderer[];
  }

  /** Shows another general on the same page. */
  set(hero: number, _mode?: number): void {
    this.#hero = hero;
    this.#show();
  }

  #show(): void {
    const { hero, book } = App.UserData;
    const isUnlocked = GameUtils.systemCanOpen(BOOKS_SYSTEM, false);
    for (const [index, cell] of this.#cells.entries()) {
      const slot = index + 1;
      const red = hero.canBookWear(this.#hero, slot) || hero.canBookIntensify(this.#hero, slot);
      cell.data = { slot, book: book.getPos(this.#hero, slot), isUnlocked, red };
    }
    const hints = GameUtils.str2kv(BookConfig.getInit('default'));
    showLines(
      this.tipsGp,
      UPPER_SLOTS.map((slot, index) => {
        const worn = book.getPos(this.#hero, slot);
        const row = worn && BookConfig.book_base[worn.tid];
        return row ? talentAt(row, worn.lv) : App.tr(hints[index]?.v ?? 0);
      }),
    );
    const lowerBooks = LOWER_SLOTS.flatMap(slot => book.getPos(this.#hero, slot) ?? []).filter(
      ({ tid }) => BookConfig.book_base[tid],
    );
    listIn<Book>(this.scope, this.itemGroup, { row: BookTipsItemRenderer, gap: 6 }).refreshList(lowerBooks);
    this.gpLock.visible = !lowerBooks.length;
  }

  #tap({ slot, book }: Slot): void {
    if (!GameUtils.systemCanOpen(BOOKS_SYSTEM)) return;
    const ctrl = App.CtrlMgr.getCtrl(10086);
    if (book) ctrl?.openDetailView(this.#hero, slot);
    else ctrl?.openBookChangeView(this.#hero, slot);
  }
}
