import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { FRIENDS_WINDOW } from '../../core/views/screens';
import { FriendEvent } from './FriendEvent';

const GIFTS = 31102;

/** Opens the views of the friends by events, so that other modules need not import them. */
export class FriendCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(FriendEvent.OPEN_FRIEND_VIEW, this.openFriendView, this);
    App.EventMgr.on(FriendEvent.OPEN_FRIEND_GIFT_VIEW, this.openFriedGiftView, this);
  }

  openFriendView(): void {
    App.ViewMgr.open(FRIENDS_WINDOW);
  }

  openFriedGiftView(): void {
    App.ViewMgr.open(GIFTS);
  }
}
