import type { Friend } from '../../common';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { DialogView, listIn, Row, withSkin } from '../../ui';
import { FriendConfig } from './FriendConfig';
import { FriendEvent } from './FriendEvent';
import type { FriendModel } from './FriendModel';
import { FriendProxy } from './FriendProxy';
import { showGift } from './rows';

const friends = (): FriendModel => App.UserData.friend;

type Giver = Friend & { canRecieve: boolean };

export class RecieveGiftItem extends withSkin(Row<Giver>, 'RecieveGiftItemSkin') {
  protected override draw({ id, n, lv, s, h, hb, canRecieve }: Giver): void {
    this.iconImage.source = AvatarConfig.headOf(h);
    this.bgImage.source = AvatarConfig.frameOf(hb);
    this.levelLabel.text = String(lv);
    this.nameLabel.text = n;
    this.lastTimeLabel.text = App.tr(2205, s);
    showGift(this.recieveBtn, this.imgGift, 2229, !canRecieve && 2230);
    this.scope.tap(this.recieveBtn, () => {
      if (!canRecieve) ui.toast(App.tr(2247));
      else if (friends().getIsGetLimit()) ui.toast(App.tr(2248));
      else void FriendProxy.inst().recieveGift(String(id));
    });
  }
}

/** Window with the gifts from friends. */
export class FriendGiftView extends withSkin(DialogView, 'FriendGiftSkin') {
  protected override readonly dialog = { title: 2228 };

  override open(): void {
    super.open();
    this.recieveBtn.label = App.tr(2232);
    this.nobodyLb.text = App.tr(2246);
    this.scope.on([FriendEvent.UPDATE_FRIEND_VIEW, FriendEvent.UPDATE_FRIEND_GIFT_VIEW], this.update, this);
    this.scope.tap(this.recieveBtn, () => {
      if (friends().getGiftRed())
        void FriendProxy.inst().recieveGift(
          friends()
            .f.map(({ id }) => id)
            .join(),
        );
      else ui.toast(App.tr(2246));
    });
    this.update();
    this.scope.load(() => FriendProxy.inst().loadFriend());
  }

  update(): void {
    const { f: list, g: gifts } = friends();
    const givers = list.filter(({ id }) => id in gifts).map(friend => ({ ...friend, canRecieve: !gifts[friend.id] }));
    this.tipsLabel.text = App.tr(
      2231,
      Math.max(0, Number(FriendConfig.getInitVale('getPowerMaxLimit')) - friends().getGetGiftNum()),
    );
    this.nobody.visible = !givers.length;
    listIn<Giver>(this.scope, this.friendList, { row: RecieveGiftItem }).refreshList(givers, true);
  }
}
