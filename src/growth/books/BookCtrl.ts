import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import type { IconData } from '../../ui';

export class BookCtrl extends BaseCtrl {
  /** The book that a general wears in a slot. */
  openDetailView(hero: number, slot: number) {
    return App.ViewMgr.open(45601, hero, slot);
  }

  /** What a book is and where it can be had. */
  openDetailView2(book: IconData) {
    return App.ViewMgr.open(45607, book);
  }

  /** Another book for a slot. */
  openBookChangeView(hero: number, slot: number) {
    return App.ViewMgr.open(45605, hero, slot);
  }
}
