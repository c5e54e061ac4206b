import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import type { IconData } from '../../ui';

export class BookCtrl extends BaseCtrl {
  /** Opens the details of the book that a general wears in a slot. */
  openDetailView(hero: number, slot: number) {
    return App.ViewMgr.open(45601, hero, slot);
  }

  /** Opens the details of any book, without buttons that change it. */
  openDetailView2(book: IconData) {
    return App.ViewMgr.open(45607, book);
  }

  /** Opens the list of the books that a general can wear in a slot. */
  openBookChangeView(hero: number, slot: number) {
    return App.ViewMgr.open(45605, hero, slot);
  }
}
