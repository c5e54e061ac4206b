import { App } from '../../core/App';
import { BookConfig } from '../../growth/books/BookConfig';
import { HeroEvent } from '../../hero/HeroEvent';
import { BagListView, type ListRules } from './BagListView';
import { column, pieceCells } from './cells';

/** Tab of war books. Their cells decide themselves what a tap opens, so `isbag`, set by default, is removed. */
export class BagBookView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type2',
    cells: () =>
      pieceCells(
        App.UserData.book.bookInfo.bks,
        App.UserData.hero.wearBooks,
        ({ bid }) => bid,
        ({ lv }) => ({ star: lv, isbag: undefined }),
      ),
    order: [column('booktype'), column('quality'), cell => cell.star ?? 0, cell => -(cell.id ?? 0)],
    emptyText: 11554,
    jump: () => BookConfig.getInit('jump'),
    buttons: [[11521, 45602]],
    on: [HeroEvent.EQUIP_COUNT_UPDATE],
  };
}
