import type { Answers } from '../../../sandbox/answers';
import { updateWearer, wornPieces } from '../../../sandbox/hero/roster';
import { discard, owned } from '../../../sandbox/player';
import { INVALID_REQUEST } from '../../../sandbox/refusals';
import { book_base, book_level } from './tables';

/** A book: its id, its type, its level, and the experience towards the next one. */
interface Book {
  bid: number;
  tid: number;
  lv: number;
  exp: number;
}

const expAsFodder = ({ tid, lv, exp }: Book): number =>
  exp + book_base[tid]!.exp + Array.from({ length: lv }, (_, k) => book_level[k + 1]!.exp).reduce((a, b) => a + b, 0);

export const startingItems =
  '55001:1;55002:2;55003:2;55011:2;55012:1;55021:2;55031:1;55041:1;55901:6;55902:3;55904:5;55907:4;55910:4';

/** The general who wears a book, and its slot. */
const WORN_BOOK = 'Object.values(App.UserData.hero.wearBooks)[0], 1';

/** Arguments of screens that need some, by view id. They are evaluated as code. */
export const viewArgs = {
  45601: WORN_BOOK,
  45606: WORN_BOOK,
  45607: '{ itemData: GameData.config.book_base[55001] }',
};

export const answers: Answers = {
  5731: (_, player) => ({ bks: Object.fromEntries(owned<Book>(player, 'ub').map(book => [book.bid, book])) }),
  5732: ({ bid, ids }, player) => {
    const picked = String(ids).split(',').map(Number);
    const all = owned<Book>(player, 'ub');
    const book = all.find(other => other.bid === bid);
    const worn = wornPieces(player, 'pb');
    const fodder = all.filter(other => picked.includes(other.bid) && !worn.has(other.bid));
    if (!book || fodder.includes(book) || !fodder.length) return INVALID_REQUEST;
    book.exp += fodder.reduce((sum, other) => sum + expAsFodder(other), 0);
    while (book.lv < book_base[book.tid]!.limit && book_level[book.lv + 1]!.exp <= book.exp) {
      book.lv++;
      book.exp -= book_level[book.lv]!.exp;
    }
    const rm = discard(
      player,
      'ub',
      fodder.map(other => other.bid),
    );
    updateWearer(player, 'pb', bid);
    return { bv: book, rm };
  },
};
