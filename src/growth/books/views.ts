import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { BOOKS_SYSTEM } from '../../core/systems';
import { HeroConst } from '../../hero/HeroConst';
import { BookBaseView, BookItemRenderer } from './BookBaseView';
import { BookChangeView } from './BookChangeView';
import { BookConfig } from './BookConfig';
import { BookDetailView, BookDetailView2 } from './BookDetailView';
import { BookIntensifyView } from './BookIntensifyView';
import { BookTuJIanView1, BookTuJIanView2, BookTuJianBaseView } from './BookTuJianBaseView';
import { FODDER_TYPE } from './books';

const BOOK_ITEM_TYPE = 13;

export default defineModule({
  views: {
    UI_Popup_Top: {
      45601: { BookDetailView },
      45602: { BookTuJianBaseView },
      45605: { BookChangeView },
      45606: { BookIntensifyView },
      45607: { BookDetailView2 },
    },
  },
  /** Pages of windows, and a component that skins use. */
  classes: { BookBaseView, BookItemRenderer, BookTuJIanView1, BookTuJIanView2 },
  itemWindows: [
    {
      matches: ({ type, booktype }) => type === BOOK_ITEM_TYPE && Boolean(booktype) && booktype !== FODDER_TYPE,
      windowFor: ({ row }) => [45607, { itemData: row }],
    },
  ],
  heroTabs: [
    {
      view: 45600,
      cls: 'BookBaseView',
      text: 11512,
      mode: HeroConst.Book,
      system: BOOKS_SYSTEM,
      aloneInMode: true,
      entrance: 'v1_img_zs_png',
      shown: () => App.UserData.avatar.level >= Number(BookConfig.getInit('display')),
      red: id => App.UserData.hero.getBookRed(id),
    },
  ],
});
