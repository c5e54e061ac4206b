import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { BookConfig } from './BookConfig';
import { BookCtrl } from './BookCtrl';
import { BookModel } from './BookModel';
import { BookProxy } from './BookProxy';
import { books } from './gear';

export default defineModule({
  configs: { BookConfig },
  ctrls: { 10086: BookCtrl },
  models: { book: BookModel },
  gear: [books],
  itemChanges: { ub: books => App.UserData.book.updateDks(books) },
  loginRequests: { 5731: () => BookProxy.inst().loadReq() },
});
