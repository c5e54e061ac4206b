import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { CommEvent } from '../../core/CommEvent';
import type { IconData } from '../../ui';

export class BookCtrl extends BaseCtrl {
  /** Shows what a book is and where it can be had. */
  openDetailView2({ itemData }: IconData): void {
    App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, itemData);
  }
}
