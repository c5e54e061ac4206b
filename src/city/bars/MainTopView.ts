import { VipConst } from '../../account/vip/VipConst';
import { ActivityConst } from '../../common/activity/ActivityConst';
import type { WideLayout } from '../../core/views/BaseUiView';
import '../../common/items/widgets';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { APPEARANCE_EVENTS, AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameEvent } from '../../core/EventMgr';
import { LoginEvent } from '../../core/LoginEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import { beforeDraw, type Image, type Label, stopTweens } from '../../engine';
import { GuideEvent } from '../../guide/GuideEvent';
import { GuideUtil } from '../../guide/GuideUtil';
import { ItemConfig, JumpUtils, StringUtils } from '../../ui';
import { withSkin } from '../../ui/withSkin';

const { gold: GOLD, coin: COIN, hexp: HERO_EXP } = ItemConfig.resourceIds;

/** Screens of generals, where the second slot shows the experience for generals instead of gold. */
const GROWTH_VIEWS = [30103, 48400];
const REFRESH_EVENTS = [...APPEARANCE_EVENTS, AvatarEvent.AVATAR_UPDATE_PUSH, LoginEvent.LOGIN_END];

const PROFILE_JUMP = 300;
const EXCHANGE_VIEW = 20112;

const HEAD_SCALE = 0.9;
const FILL_MS = 1000;
const ROLL_MS = 500;

/** The player's profile and currencies at the top of every scene. */
export class MainTopView extends withSkin(BaseUiView, 'MainTopSkin') {
  override readonly isBaseView = true;
  override readonly wide: WideLayout = { atLeft: true };
  /** Level and experience that the bar shows. */
  nowLv = 0;
  nowExp = 0;
  /** The item and the amount that each label shows. During an animation, the amount changes with each frame. */
  #shownAmounts = new Map<Label, { item: number; amount: number }>();

  constructor() {
    super();
    this.touchThrough = true;
  }

  override open(): void {
    super.open();
    this.#shownAmounts.clear();
    this.scope.tap(this.headItem, () => void JumpUtils.jumpToView(PROFILE_JUMP));
    this.scope.tap(this.getMoneyBtn, () => App.ViewMgr.open(EXCHANGE_VIEW));
    this.oninit();
    this.moenyRed();
    this.scope.on(REFRESH_EVENTS, this.oninit, this);
    this.scope.on(AvatarEvent.AVATAR_RENAME_FIN, this.changeName, this);
    this.scope.on(VipConst.VIP_SHOW, this.setVipLb, this);
    // The event fires before the view opens or closes.
    this.scope.on(CommEvent.CommEvent_TOP_CHANGE, () => beforeDraw(this.#showSecond, this));
    this.scope.on(AvatarEvent.RED, this.headRed, this);
    // The exchange may load after the city.
    const moneyEvents = [AvatarEvent.EXCHANGERED, GuideEvent.GUIDE_GET_AWARD_RES, GameEvent.MODULES_LOADED];
    this.scope.on(moneyEvents, this.moenyRed, this);
    this.scope.on(ActivityConst.ACTIVITY_UPDATE_CITYVIEW, this.moenyRed, this);
  }

  /** Ends the animation of the experience bar, so that the bar is correct when the view opens again. */
  override close(): void {
    if (this.nowLv) this.#fill(0);
  }

  hideSelf(): void {
    this.visible = false;
  }

  showSelf(): void {
    this.visible = true;
  }

  oninit(): void {
    const { avatar } = App.UserData;
    this.headRed();
    this.changeName();
    this.setVipLb();
    this.headItem.data = { id: avatar.headIcon, scale: HEAD_SCALE };
    this.lvTxt.text = String(avatar.level);
    // `shiver` is the player's combat power.
    this.zhanliTxt.text = String(avatar.shiver);
    this.#showAmount(this.getMoneyBtn.getChildAt(1) as Image, this.coin, COIN);
    this.#showSecond();
    this.#showExp();
  }

  /** Shows gold in the second slot, or the experience for generals on their screens. */
  #showSecond(): void {
    this.#showAmount(this.imgDam, this.dam, GROWTH_VIEWS.some(view => App.ViewMgr.isOpen(view)) ? HERO_EXP : GOLD);
  }

  changeName(): void {
    this.palyerName.text = App.UserData.avatar.name;
  }

  setVipLb(): void {
    this.vip.textFlow = App.tr2(1100, App.UserData.find('vipModel')?.getVipLv() ?? 0);
  }

  headRed(): void {
    this.redImg.visible = App.UserData.avatar.getRed();
  }

  moenyRed(): void {
    const isRed = App.ViewMgr.isRegister(EXCHANGE_VIEW) && App.UserData.avatar.exchangeRed();
    this.getMoneyBtn.getChildAt(4)!.visible = isRed && GuideUtil.finishRedPointMission();
  }

  /** Shows the amount of a currency. A change of the same currency is animated. */
  #showAmount(icon: Image, label: Label, item: number): void {
    icon.source = ItemConfig.getItemIcon(item);
    const amount = ItemConfig.getItemCount(item);
    const shown = this.#shownAmounts.get(label);
    const write = (value: number) => {
      label.text = StringUtils.getResourcesStr(Math.round(value));
    };
    if (shown?.item !== item) {
      if (shown) stopTweens(shown);
      this.#shownAmounts.set(label, { item, amount });
      write(amount);
      return;
    }
    stopTweens(shown);
    this.scope.tween(shown, { onStep: () => write(shown.amount) }).to({ amount }, ROLL_MS);
  }

  // ---- experience --------------------------------------------------------------------------------------------------

  #showExp(): void {
    const { level, exp } = App.UserData.avatar;
    if (level >= Number(AvatarConfig.getInitValue('teamlvMax'))) {
      this.exp.text = App.tr(1281);
      this.bar.value = this.bar.maximum - 1;
      return;
    }
    const need = AvatarConfig.getLevelExp(level);
    this.exp.text = `${(Math.floor((exp / need) * 1000) / 10).toFixed(1)}%`;
    if (exp === this.nowExp) {
      this.bar.slideDuration = 0;
      return;
    }
    const hasNewLevel = level !== this.nowLv;
    this.nowLv = level;
    this.nowExp = exp;
    if (hasNewLevel) this.#showLevelUp();
    else this.#fill();
  }

  /** After a level-up, fills the bar of the old level first. */
  #showLevelUp(): void {
    const previous = AvatarConfig.getLevelExp(this.nowLv - 1);
    const full = previous > 0 ? previous : AvatarConfig.getLevelExp(this.nowLv);
    this.#slide(full, full, FILL_MS);
    this.scope.after(FILL_MS, this.#beginLevel, this);
  }

  #beginLevel(): void {
    this.#slide(0, this.bar.maximum, 0);
    this.scope.frames(1, () => this.#fill());
  }

  #fill(ms = FILL_MS): void {
    this.#slide(this.nowExp, AvatarConfig.getLevelExp(this.nowLv), ms);
  }

  #slide(value: number, maximum: number, slideDuration: number): void {
    stopTweens(this.bar);
    Object.assign(this.bar, { slideDuration, maximum, value });
  }
}
