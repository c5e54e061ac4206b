import { type Friend, showPlayer } from '../../common';
import type { CommHeadItemRenderer } from '../../common/items/widgets';
import { showHead } from '../../common/players/looks';
import { App } from '../../core/App';
import { hasMissedRow } from '../../core/locks';
import { ui } from '../../core/ui';
import { FRIENDS_WINDOW } from '../../core/views/screens';
import { type Group, HOUR_MS, type Image, type Label, MINUTE_MS } from '../../engine';
import { type Button, ItemConfig, Row, withSkin } from '../../ui';
import { newThread } from '../chat/ChatNewModel';
import { FriendConfig } from './FriendConfig';
import type { FriendModel } from './FriendModel';
import { FriendProxy } from './FriendProxy';

const PRIVATE_CHANNEL = 5;
const NO_LEGION = 1534;

const friends = (): FriendModel => App.UserData.friend;
const proxy = (): FriendProxy => FriendProxy.inst();

interface Parts {
  grpHead: Group;
  headItem: CommHeadItemRenderer;
  iconBg: Image;
  title: Image;
  lbLv: Label;
  lbName: Label;
  lbLeague: Label;
  lbFight: Label;
  lbState: Label;
}

/** Returns a text about when a player was last online. */
function lastOnlineText(awayMs: number, [minutesText, hoursText, daysText]: readonly [number, number, number]): string {
  if (awayMs <= 0) return App.tr(2206);
  if (awayMs < HOUR_MS) return App.tr(minutesText, Math.floor(awayMs / MINUTE_MS));
  const passed = Math.floor(awayMs / HOUR_MS);
  return passed < 24 ? App.tr(hoursText, passed) : App.tr(daysText, Math.floor(passed / 24));
}

/** Row of another player. A tap on the picture opens the player's card, which leads back to the list. */
abstract class PlayerRow extends Row<Friend> {
  protected abstract readonly tab: number;
  protected readonly awayTexts: readonly [number, number, number] = [2207, 2208, 2209];

  protected override draw(friend: Friend): void {
    const { id, n, lv, s, ln, lo } = friend;
    const parts = this as unknown as Parts;
    parts.lbLv.text = String(lv);
    parts.lbName.text = n;
    parts.lbLeague.text = App.tr(2204, ln || App.tr(NO_LEGION));
    parts.lbFight.text = App.tr(2205, s);
    parts.lbState.text = lastOnlineText(lo, this.awayTexts);
    showHead({ headItem: parts.headItem, iconBg: parts.iconBg, iconTitle: parts.title }, friend);
    this.scope.tap(parts.grpHead, () => showPlayer(id, { main: FRIENDS_WINDOW, param: [this.tab] }));
  }
}

/** Shows the gift on a button that sends or claims it, or if that is done, only the text `doneTextId`. */
export function showGift(button: Button, icon: Image, textId: number, doneTextId: number | false): void {
  button.label = App.tr(doneTextId || textId);
  button.setBgGray(Boolean(doneTextId));
  icon.source = ItemConfig.getItemIcon(FriendConfig.gift);
  icon.visible = !doneTextId;
}

/** A friend, and whether the row shows the button that deletes him. */
export type ListedFriend = Friend & { isDelete?: boolean };

export class FriendShowItem extends withSkin(PlayerRow, 'FriendShowItemSkin') {
  protected readonly tab = 31104;
  protected override readonly awayTexts = [2253, 2254, 2255] as const;

  protected override draw(friend: ListedFriend): void {
    super.draw(friend);
    const { id, n, lv, h, hb, tl: t, isDelete } = friend;
    showGift(this.btnGive, this.imgGift, 2210, friends().isGiven(id) && 2211);
    this.btnDelete.label = App.tr(2212);
    this.btnDelete.visible = Boolean(isDelete);
    this.btnGive.visible = this.btnChat.visible = !isDelete;
    this.imgGift.visible &&= !isDelete;
    this.scope.tap(this.btnGive, () => void proxy().giveGift(String(id)));
    this.scope.tap(this.btnDelete, () => void proxy().deleteFriend(id));
    this.scope.tap(this.btnChat, () => {
      if (hasMissedRow()) return;
      App.ViewMgr.close(FRIENDS_WINDOW);
      App.CtrlMgr.getCtrl(10007)?.openChannelChat(PRIVATE_CHANNEL, newThread({ aid: id, n, lv, h, hb, t }));
    });
  }
}

export class FriendAddItem extends withSkin(PlayerRow, 'FriendAddItemSkin') {
  protected readonly tab = 31105;

  protected override draw(player: Friend): void {
    super.draw(player);
    const isRequested = friends().isAddFriend(player.id);
    this.btnAdd.label = App.tr(isRequested ? 2249 : 2219);
    this.btnAdd.setBgGray(isRequested);
    this.scope.tap(this.btnAdd, () => {
      if (isRequested) ui.toast(App.tr(2250));
      else void proxy().addFriend(player.id);
    });
  }
}

export class FriendApplyItem extends withSkin(PlayerRow, 'FriendApplyItemSkin') {
  protected readonly tab = 31106;

  protected override draw(player: Friend): void {
    super.draw(player);
    const { id: tid } = player;
    this.scope.tap(this.btnReject, () => void proxy().solveApply({ tid, ac: 0 }));
    this.scope.tap(this.btnAgree, () => {
      if (friends().f.length >= Number(FriendConfig.getInitVale('friendNum'))) ui.toast(App.tr(2251));
      else void proxy().solveApply({ tid, ac: 1 });
    });
  }
}

export class FriendBlackItem extends withSkin(PlayerRow, 'FriendBlackItemSkin') {
  protected readonly tab = 31107;

  protected override draw(player: Friend): void {
    super.draw(player);
    this.btnRemove.label = App.tr(2226);
    this.scope.tap(this.btnRemove, () => void proxy().removeFromBlack(player.id));
  }
}
