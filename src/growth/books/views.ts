import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { HeroConst } from '../../hero/HeroConst';
import { BookBaseView, BookItemRenderer } from './BookBaseView';
import { BookChangeView } from './BookChangeView';
import { BookConfig } from './BookConfig';
import { BookDetailView, BookDetailView2 } from './BookDetailView';
import { BookIntensifyView } from './BookIntensifyView';
import { BookTuJIanView1, BookTuJIanView2, BookTuJianBaseView } from './BookTuJianBaseView';
import { BOOKS } from './books';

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
      matches: ({ type, booktype }) => type === 13 && Boolean(booktype) && booktype !== 3,
      windowFor: ({ row }) => [45607, { itemData: row }],
    },
  ],
  heroTabs: [
    {
      view: 45600,
      cls: 'BookBaseView',
      text: 11512,
      mode: HeroConst.Book,
      system: BOOKS,
      withoutTab: true,
      entrance: 'v1_img_zs_png',
      shown: () => App.UserData.avatar.level >= Number(BookConfig.getInit('display')),
      red: id => App.UserData.hero.getBookRed(id),
    },
  ],
});
