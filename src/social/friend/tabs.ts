import type { Friend } from '../../common';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { GameEvent } from '../../core/EventMgr';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Group, Label, RendererClass } from '../../engine';
import { type Button, ItemConfig, listIn, StringUtils, withSkin } from '../../ui';
import { FriendConfig } from './FriendConfig';
import { type CausingRequest, FriendEvent } from './FriendEvent';
import type { FriendModel, PlayerList } from './FriendModel';
import { FriendProxy } from './FriendProxy';
import { FriendAddItem, FriendApplyItem, FriendBlackItem, FriendShowItem } from './rows';

const friends = (): FriendModel => App.UserData.friend;
const proxy = (): FriendProxy => FriendProxy.inst();
const joinIds = (list: Friend[]): string => list.map(({ id }) => id).join();

/** Texts that confirm requests, by message type. */
const CONFIRMATIONS: Record<number, (request: CausingRequest['body']) => number> = {
  5455: () => 2239,
  5459: () => 2240,
  5454: ({ ac }) => (ac ? 2241 : 2242),
  5463: () => 2243,
};

interface Parts {
  listGrp: Group;
  grpNull: Group;
  lbNull: Label;
}

/** Base of the tabs: a list of players, or a text if it is empty. */
abstract class FriendTab extends BaseUiView {
  protected abstract readonly row: RendererClass;
  protected abstract readonly emptyText: number;
  protected abstract readonly list: PlayerList;
  protected abstract load(): void;
  protected abstract drawHeader(): void;

  protected get players(): Friend[] {
    return friends()[this.list];
  }

  override open(): void {
    super.open();
    this.scope.on(FriendEvent.UPDATE_FRIEND_VIEW, this.update, this);
    this.scope.on(CommEvent.DAOJU_GX, this.drawHeader, this);
    this.update();
    this.scope.load(this.load, this);
  }

  update(news?: GameEvent<CausingRequest | undefined>): void {
    const { listGrp, grpNull, lbNull } = this as unknown as Parts;
    const { players } = this;
    listIn<Friend>(this.scope, listGrp, { row: this.row }).refreshList(players, true);
    listGrp.visible = players.length > 0;
    grpNull.visible = friends().isEmpty(this.list);
    lbNull.text = App.tr(this.emptyText);
    this.drawHeader();
    const confirmation = news?.data && CONFIRMATIONS[news.data.protoType];
    if (confirmation) ui.toast(App.tr(confirmation(news!.data!.body)));
  }
}

const countOfFriends = (): string => App.tr(2213, friends().f.length, FriendConfig.getInitVale('friendNum'));
const countOfGifts = (): string => {
  const { gift } = FriendConfig;
  return App.tr(2252, ItemConfig.getItemName(gift), StringUtils.getResourcesStr(ItemConfig.getItemCount(gift)));
};

/** Greys out the buttons of an empty list; they send nothing then. */
function enableButtons(buttons: Button[], on: boolean): void {
  for (const button of buttons) button.setBgGray(!on);
}

export class FriendShowView extends withSkin(FriendTab, 'FriendShowSkin') {
  protected readonly row = FriendShowItem;
  protected readonly emptyText = 2235;
  protected readonly list = 'f';
  #isDeleting = false;

  protected override get players() {
    return friends().f.map(friend => ({ ...friend, isDelete: this.#isDeleting }));
  }

  protected load(): void {
    void proxy().loadFriend();
  }

  override open(): void {
    this.#isDeleting = false;
    super.open();
    this.scope.tap(this.btnGive, () => {
      if (friends().f.length) void proxy().giveGift(joinIds(friends().f));
    });
    this.scope.tap(this.btnRecieve, () => {
      if (friends().getGiftRed()) void proxy().recieveGift(joinIds(friends().f));
      else ui.toast(App.tr(2234));
    });
    this.scope.tap(this.btnDelete, () => {
      this.#isDeleting = !this.#isDeleting;
      this.update();
    });
  }

  protected drawHeader(): void {
    this.lbFriend.text = countOfFriends();
    this.lbGift.text = countOfGifts();
    this.btnGive.label = App.tr(2215);
    this.btnRecieve.label = App.tr(2232);
    this.btnDelete.label = App.tr(this.#isDeleting ? 2233 : 2217);
    this.btnDelete.bgStr = this.#isDeleting ? 'com_btn_yellow_png' : 'com_btn_red_png';
    enableButtons([this.btnGive], friends().f.length > 0);
    this.btnGive.setRedPoint(friends().getGiveRed() > 0);
    this.btnRecieve.setRedPoint(friends().getGiftRed() > 0);
  }
}

export class FriendAddView extends withSkin(FriendTab, 'FriendAddSkin') {
  protected readonly row = FriendAddItem;
  protected readonly emptyText = 2238;
  protected readonly list = 'rc';

  protected load(): void {
    void proxy().loadRecommend();
  }

  override open(): void {
    super.open();
    this.sInput.prompt = App.tr(2218);
    this.scope.tap(this.btnSearch, () => {
      if (this.sInput.text) void proxy().search(this.sInput.text);
      else ui.toast(App.tr(2244));
    });
    this.scope.tap(this.btnChange, () => void proxy().loadRecommend());
    this.scope.tap(this.btnYJAdd, () => {
      if (friends().rc.length) void proxy().addFriend(joinIds(friends().rc));
      else ui.toast(App.tr(2238));
    });
  }

  protected drawHeader(): void {
    this.lbFriend.text = countOfFriends();
    this.btnSearch.label = App.tr(2220);
    this.btnChange.label = App.tr(2221);
    this.btnYJAdd.label = App.tr(2256);
    enableButtons([this.btnYJAdd], friends().rc.length > 0);
  }
}

export class FriendApplyView extends withSkin(FriendTab, 'FriendApplySkin') {
  protected readonly row = FriendApplyItem;
  protected readonly emptyText = 2236;
  protected readonly list = 'a';

  protected load(): void {
    void proxy().loadApply();
  }

  override open(): void {
    super.open();
    // The id -1 stands for all requests.
    const answerAll = (ac: 0 | 1) => () => {
      if (friends().a.length) void proxy().solveApply({ tid: -1, ac });
    };
    this.scope.tap(this.btnAgree, answerAll(1));
    this.scope.tap(this.btnRefuse, answerAll(0));
  }

  protected drawHeader(): void {
    this.lbFriend.text = countOfFriends();
    this.lbGift.text = countOfGifts();
    this.btnAgree.label = App.tr(2224);
    this.btnRefuse.label = App.tr(2225);
    enableButtons([this.btnAgree, this.btnRefuse], friends().a.length > 0);
  }
}

export class FriendBlackView extends withSkin(FriendTab, 'FriendBlackSkin') {
  protected readonly row = FriendBlackItem;
  protected readonly emptyText = 2237;
  protected readonly list = 'b';

  /** The list is loaded together with the friends. */
  protected load(): void {}

  protected drawHeader(): void {
    this.lbBlack.text = App.tr(2227, friends().b.length, FriendConfig.getInitVale('blackListMaxLimit'));
  }
}
