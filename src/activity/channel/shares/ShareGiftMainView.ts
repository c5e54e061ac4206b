import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { ui } from '../../../core/ui';
import { type Group, stage } from '../../../engine';
import { FireEventType } from '../../../start/FireEventType';
import { Feature, platform } from '../../../start/platform';
import { type Button, DialogView, icons, RewardState, showCells, withSkin } from '../../../ui';
import { openHostDialog } from '../hostDialog';
import { overlay } from '../overlay';
import {
  canClaimTotal,
  DAILY,
  groupState,
  openPreview,
  reportShare,
  ShareGiftEvent,
  share,
  shareGift,
} from './activity';

const HEAD_SIZE = 108;

const LABELS = { [RewardState.CAN_GET]: 8909, [RewardState.CANT_GET]: 8910, [RewardState.GOT]: 8905 };
const TEXTS = { tips: 8900, txt1: 8903, txt2: 8904 } as const;

export class ShareGiftMainView extends withSkin(DialogView, 'ShareGiftMainSkin') {
  protected override readonly dialog = { shade: 'rt' };

  /** Rewards and buttons of today's three shares. The first share is slot 1. */
  get #slots(): [Group, Button][] {
    return [
      [this.relist1, this.getbtn1],
      [this.relist2, this.getbtn2],
      [this.relist3, this.getbtn3],
    ];
  }

  get #friends() {
    return [
      { head: this.head1, button: this.yqbtn1 },
      { head: this.head2, button: this.yqbtn2 },
      { head: this.head3, button: this.yqbtn3 },
      { head: this.head4, button: this.yqbtn4 },
      { head: this.head5, button: this.yqbtn5 },
    ];
  }

  override open(): void {
    super.open();
    for (const [part, text] of Object.entries(TEXTS)) this[part as keyof typeof TEXTS].text = App.tr(text);
    for (const [index, { 1: button }] of this.#slots.entries()) this.scope.tap(button, () => this.#act(index + 1));
    this.scope.tap(this.getbtn0, this.#actForGroup, this);
    this.scope.tap(this.previewBtn, () => openPreview());
    this.#showFriends();
    const timeUntilNextShare = () => {
      // `st` counts today's shares, and `cd` is the time until the next share can count.
      const { st, cd } = shareGift.data;
      if (st >= DAILY) return [];
      const left = cd.left();
      return left ? App.tr2(8902, left) : App.tr2(8913);
    };
    follow(this.scope, shareGift, {
      time: [this.time, timeUntilNextShare],
      help: [this.tipBtn, 'name'],
      draw: () => this.#draw(),
    });
    App.EventMgr.event(ShareGiftEvent.OPEN_SHARE_GIFT);
    this.scope.onEnd(() => App.EventMgr.event(ShareGiftEvent.CLOSE_SHARE_GIFT));
  }

  // ---- friends ------------------------------------------------------------------------------------------------------

  #showFriends(): void {
    const hasFriends = platform.checkFuncON(Feature.shareWithFriends);
    this.friendGrp.excluded = !hasFriends;
    if (!hasFriends) return;
    const fireHostEvent = (event: 'CHANGE_SHARETOFRIEND' | 'CLOSE_SHAREMESSAGETOFRIEND') =>
      void platform.fireEvent(FireEventType[event]);
    this.changeBtn.label = App.tr(8907);
    this.scope.tap(this.changeBtn, () => fireHostEvent('CHANGE_SHARETOFRIEND'));
    for (const [index, { button }] of this.#friends.entries()) {
      button.label = App.tr(8908);
      this.scope.tap(button, () => void platform.fireEvent(FireEventType.SHAREMESSAGETOFRIEND, index));
    }
    const show = () => void platform.fireEvent(FireEventType.SHARETOFRIEND, this.#heads(), reportShare);
    overlay(this.scope, this, this.head1, { show, hide: () => fireHostEvent('CLOSE_SHAREMESSAGETOFRIEND') });
  }

  /** Returns the positions at which the host draws the friends. */
  #heads(): object[] {
    return this.#friends.map(({ head }) => {
      const { x, y } = head.localToStage(0, 0);
      return {
        stageW: stage.width,
        stageH: stage.height,
        measuredX: x,
        measuredY: y,
        imgW: HEAD_SIZE,
        imgH: HEAD_SIZE,
      };
    });
  }

  // ---- rewards ------------------------------------------------------------------------------------------------------

  #state(slot: number): RewardState {
    const { st, dailyReward } = shareGift.data;
    if (dailyReward.includes(slot)) return RewardState.GOT;
    return st >= slot ? RewardState.CAN_GET : RewardState.CANT_GET;
  }

  #draw(): void {
    const { data } = shareGift;
    // Number of shares today and in total, and whether the very first share has a larger reward.
    const { st, tst, f, vo, cd } = data;
    this.previewBtn.setRedPoint(canClaimTotal(data));
    this.canShareLb.textFlow = App.tr2(8901, Math.max(0, DAILY - st));
    const show = (place: Group, items = vo.first) =>
      showCells(this.scope, place, icons(items, { scale: 0.8, isBottom: false, popItemTips: false }), { gap: 8 });
    for (const [index, [place, button]] of this.#slots.entries()) {
      const slot = index + 1;
      const state = this.#state(slot);
      show(place, slot === 1 && !tst && f ? vo.first : (vo.dayReward[slot] ?? []));
      const unclaimed = state !== RewardState.GOT;
      button.setAction(App.tr(LABELS[state]), unclaimed, unclaimed && (state === RewardState.CAN_GET || !cd.left()));
    }
    const state = groupState(data);
    show(this.relist0, vo.groupReward);
    this.getbtn0.setAction(App.tr(LABELS[state]), state !== RewardState.GOT, state === RewardState.CAN_GET);
  }

  #act(slot: number): void {
    if (this.#state(slot) === RewardState.CAN_GET) void shareGift.proxy.shareGiftDailyGiftReq(slot);
    else if (shareGift.data.cd.left()) ui.toast(App.tr(8915));
    else this.#share('分享成功后，奖励即可领取', reportShare);
  }

  #actForGroup(): void {
    if (groupState(shareGift.data) === RewardState.CAN_GET) void shareGift.proxy.shareGiftQunGiftReq();
    else this.#share('从群聊中进入游戏，奖励即可领取', () => {});
  }

  #share(words: string, done: () => void): void {
    openHostDialog(words, () => share(done));
  }
}
