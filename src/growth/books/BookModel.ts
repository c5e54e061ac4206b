import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { replacedHero } from '../../hero/contributions';
import { BookConfig } from './BookConfig';

/** A book: its id, its type, its level, and the experience towards the next one. */
export interface Book {
  bid: number;
  tid: number;
  lv: number;
  exp: number;
}

export type Books = Record<number, Book>;

/** A book with its new level, and the ids of the books that it has consumed. */
export interface Strengthened {
  bv: Book;
  rm?: number[];
}

export class BookModel extends BaseModel {
  bookInfo: { bks: Books } = { bks: {} };

  initBookData(body: { bks?: Books }): void {
    this.bookInfo = { ...body, bks: body.bks ?? {} };
  }

  /** Books to choose from. While a general is being replaced, his books are left out. */
  get bks(): Books {
    const replaced = replacedHero()?.id;
    if (!replaced) return this.bookInfo.bks;
    const { wearBooks } = App.UserData.hero;
    return Object.fromEntries(Object.entries(this.bookInfo.bks).filter(([bid]) => wearBooks[Number(bid)] !== replaced));
  }

  /** Returns one of the player's books. */
  getBks(bid: number): Book | undefined {
    return this.bookInfo.bks[bid];
  }

  /** Returns the book that a general wears in a slot. */
  getPos(heroId: number, slot: number): Book | undefined {
    return this.getBks(App.UserData.hero.get(heroId)?.pb?.[slot] ?? 0);
  }

  /** Returns the experience that a book gives as food: its own, a basic value, and a share of its levels' costs. */
  getExp(bid: number): number {
    const book = this.getBks(bid);
    if (!book) return 0;
    const levels = Array.from({ length: book.lv }, (_, index) => levelExp(index + 1) ?? 0);
    const invested = levels.reduce((sum, exp) => sum + exp, 0);
    return (
      book.exp + Number(BookConfig.book_base[book.tid]?.exp ?? 0) + Number(BookConfig.getInit('return')) * invested
    );
  }

  /** Returns a book's level and experience after a gain of experience. Experience beyond the last level is kept. */
  getLv(bid: number, added: number): { lv: number; exp: number } {
    const book = this.getBks(bid);
    if (!book) return { lv: 0, exp: added };
    const limit = Number(BookConfig.book_base[book.tid]?.limit ?? 0);
    let { lv } = book;
    let exp = book.exp + added;
    while (lv < limit) {
      const next = levelExp(lv + 1);
      if (next === undefined || next > exp) break;
      exp -= next;
      lv++;
    }
    return { lv, exp };
  }

  bookStrengthen({ bv, rm = [] }: Strengthened): void {
    for (const bid of rm) delete this.bookInfo.bks[bid];
    this.updateDks([bv]);
  }

  /** Stores books. The event makes the generals' module count again who wears which book. */
  updateDks(books: Book[]): void {
    for (const book of books) this.bookInfo.bks[book.bid] = book;
    App.UserData.hero.announceNew();
  }
}

const levelExp = (level: number): number | undefined => {
  const row = BookConfig.book_level[level];
  return row && Number(row.exp);
};
