import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { BookEvent } from './BookEvent';
import type { Books, Strengthened } from './BookModel';

export class BookProxy extends BaseProxy {
  loadReq = this.loginRequest(5731, (body: { bks?: Books }) => App.UserData.book.initBookData(body), { body: {} });

  /** Feeds books to the book `bid`. `ids` has the ids of the consumed books, separated by commas. */
  bookStrengthenReq = this.request(5732, (bid: number, ids: string) => ({ bid, ids }), {
    store(body: Strengthened) {
      App.UserData.book.bookStrengthen(body);
      App.EventMgr.event(BookEvent.BOOK_STRENGTHEN);
    },
    gains: 'fl',
  });
}
