import { defineModule } from '../../core/module';
import { BookConfig } from './BookConfig';
import { BookCtrl } from './BookCtrl';
import { BookModel } from './BookModel';
import { BookProxy } from './BookProxy';

export default defineModule({
  configs: { BookConfig },
  ctrls: { 10086: BookCtrl },
  models: { book: BookModel },
  loads: { 5731: () => BookProxy.inst().loadReq() },
});
