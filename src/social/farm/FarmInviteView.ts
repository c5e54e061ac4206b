import { type Friend, friends } from '../../common';
import { showHead } from '../../common/players/looks';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { Row, withSkin } from '../../ui';
import { FriendProxy } from '../friend/FriendProxy';
import { FarmEvent } from './FarmEvent';
import { FarmPopup } from './FarmPopup';
import { FarmProxy } from './FarmProxy';

/** With this type, the reply about friends also contains the ids of those whom the player has invited. */
const FOR_FARM = 1;
const INVITED_TEXT = 17939;
const NO_LEGION_TEXT = 1534;
const NO_FRIENDS_TEXT = 18261;
/** Distance between the list and the bottom when there are no buttons below it. */
const LIST_BOTTOM = 36;

export class FarmInviteItemRenderer extends withSkin(Row<Friend>, 'FarmInviteItemSkin') {
  protected override draw(friend: Friend): void {
    const { id, lv, n, ln, s, lo: awayMs } = friend;
    const invited = App.UserData.farm.iv.includes(id);
    showHead(this, friend);
    this.lbLv.text = App.tr(17935, lv);
    this.lbName.text = n;
    this.lbCty.text = App.tr(17937, ln || App.tr(NO_LEGION_TEXT));
    this.lbPower.text = App.tr(17936, s);
    this.lbAway.text = App.tr(18262);
    this.lbAway.visible = awayMs > 0;
    this.btnInvite.visible = awayMs <= 0;
    this.btnInvite.label = App.tr(invited ? INVITED_TEXT : 17938);
    this.btnInvite.setBgGray(invited);
    this.scope.tap(this.btnInvite, () => {
      if (invited) ui.toast(App.tr(INVITED_TEXT));
      else void FarmProxy.inst().farmInviteReq(id);
    });
  }
}

/** Popup for asking friends to help. */
export class FarmInviteView extends FarmPopup {
  protected override readonly dialog = { title: 17934 };

  override open(): void {
    super.open();
    this.list.bottom = LIST_BOTTOM;
    this.scope.on([FarmEvent.FARM_INVITE_FRIEND, ...(friends()?.on ?? [])], this.updateView, this);
    this.scope.load(() => FriendProxy.inst().loadFriend(FOR_FARM));
    this.updateView();
  }

  updateView(): void {
    const list = friends()?.list();
    this.show(list ?? [], FarmInviteItemRenderer, list && NO_FRIENDS_TEXT);
  }
}
