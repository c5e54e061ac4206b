import { App } from '../../core/App';
import type { RowOf } from '../../core/GameData';
import type { ItemIconView } from '../../ui';
import { BookConfig } from './BookConfig';
import type { Book } from './BookModel';

export type BookRow = RowOf<'book_base'>;

/** `booktype` of books that can only be fed to others. Type 1 is for slots 1 to 4, type 2 for slots 5 to 8. */
export const FODDER_TYPE = 3;

/** Returns the value for a level from a list like "0:800;1:900". */
const atLevel = (list: unknown, lv: number): number => Number(String(list).split(';')[lv]?.split(':')[1] ?? 0);

export const scoreAt = (row: BookRow, lv: number): number => atLevel(row.strength, lv);
export const talentAt = (row: BookRow, lv: number): string =>
  BookConfig.book_talent[atLevel(row.talent, lv)]?.desc ?? '';

/** Returns the levels of a book with their talents. */
export const talentsOf = (row: BookRow): { lv: number; desc: string }[] =>
  String(row.talent)
    .split(';')
    .map((_, lv) => ({ lv, desc: talentAt(row, lv) }));

/** A book of the player in a list to choose from. */
export interface BookPick {
  book: Book;
  row: BookRow;
  /** Id of the general who wears the book. */
  wearer?: number;
}

/** Returns the player's books for a slot. */
export const booksFor = (slot: number): BookPick[] => {
  const { wearBooks } = App.UserData.hero;
  return Object.values(App.UserData.book.bks).flatMap(book => {
    const row = BookConfig.book_base[book.tid];
    return row && row.position === slot ? [{ book, row, wearer: wearBooks[book.bid] }] : [];
  });
};

/** Shows a book's icon, with the book's level as `star`. A tap on the icon opens nothing. */
export function showBook(icon: ItemIconView, itemData: BookRow, star: number): void {
  icon.data = { itemData, star, isBottom: false, popItemTips: false, scale: 0.9 };
}
