import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import type { IconData } from '../../ui';

const DETAILS = 41301;
const READ = 5;

export class BookCtrl extends BaseCtrl {
  /** Shows what a book is and where it can be had. */
  openDetailView2({ itemData }: IconData): void {
    App.ViewMgr.open(DETAILS, READ, itemData);
  }
}
