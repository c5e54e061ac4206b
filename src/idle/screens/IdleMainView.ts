import { VipConst } from '../../account/vip/VipConst';
import { BattleEvent } from '../../battle/BattleEvent';
import { whenFree } from '../../battle/flow';
import { OnlineGift } from '../../city/OnlineGift';
import { ActivityConst } from '../../common/activity/ActivityConst';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { contributions, safely } from '../../core/contributions';
import { type EventName, GameEvent } from '../../core/EventMgr';
import { GameData, setting } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { pairs } from '../../core/kv';
import { LoginEvent } from '../../core/LoginEvent';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { CHAPTER_MAP, STAGE_REWARDS, SWEEP_WINDOW } from '../../core/views/screens';
import { type Display, host, Rows } from '../../engine';
import { GuideUtil } from '../../guide/GuideUtil';
import { LoginUtil } from '../../start/LoginUtil';
import { Feature, platform } from '../../start/platform';
import {
  type CostData,
  DropConfig,
  ItemConfig,
  ItemCostItemRenderer,
  icons,
  RewardState,
  StringUtils,
  UIUtils,
  withSkin,
} from '../../ui';
import { commissions } from '../contributions';
import { randomOffset } from '../field/places';
import { IdleConfig, type StageTaskRow } from '../IdleConfig';
import { IdleConst } from '../IdleConst';
import { IdleEvent } from '../IdleEvent';
import { idle } from '../IdleModel';
import { IdleProxy } from '../IdleProxy';
import { IdleUtils } from '../IdleUtils';
import { beforeTokens, COMMISSIONS_SYSTEM } from '../tokens';
import { IdleItemView } from './IdleItemView';
import { IdlePointItemRenderer } from './IdlePointItemRenderer';

const NEW_CHAPTER = 30202;
const MODEL_TEST = 100_200;
const ASK_HERO = '输入hero配置id,例如:21001';
const ASK_FIGHTERS = '从主动方到被动方各个位置的武将ID';

/** Distance between the forts of a chapter, and the middle of a fort. */
const FORT_SPACING = 138;
const MIDDLE = 39.5;
const ROW_WIDTH = 692;

const TASK_GLOW = { name: 'sdn_mc_jdtman', x: 65, y: 10 };
const FLY_MS = 400;

export class IdleDropItemRenderer extends ItemCostItemRenderer {
  override setSkin(): void {
    this.skinName = 'IdleDropItemSkin';
  }
}

/** Main screen of the campaign: the idle battlefield, the carriage, and the stages of the chapter. */
export class IdleMainView extends withSkin(BaseUiView, 'IdleMainSkin', 'release_newsystemopen') {
  override readonly isBaseView = true;
  #forts: IdlePointItemRenderer[] = [];
  readonly onlineGift = new OnlineGift(this);

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This bar shows the commission tokens.
    this.bar.slideDuration = 0;
    this.battleView.setMain(this);
    this.carriage.lab1331.textFlow = App.tr2(1331);
    this.listReward.renderer = IdleDropItemRenderer;
    // `isFullScreen()` tells whether the layout is that for wide windows.
    if (LoginUtil.isFullScreen())
      Object.assign(this.battleView, { width: 720, height: 1280, horizontalCenter: 0, verticalCenter: 0 });
    const longest = Math.max(0, ...Object.values(IdleConfig.chapters).map(({ length }) => length));
    this.#forts = Array.from({ length: longest }, (_, index) =>
      this.gCs.addChild(Object.assign(new IdlePointItemRenderer(), { x: FORT_SPACING * index })),
    );
  }

  override open(): void {
    super.open();
    const { scope } = this;
    this.battleView.open();
    scope.onEnd(() => this.battleView.close());
    for (const part of [this.playOpen, this.newSystem]) {
      part.open();
      scope.onEnd(() => part.close());
    }
    this.subscribeItem.openWith(scope);
    this.#bindTaps();
    this.#bindEvents();
    this.onlineGift.open();
    this.updateView();
    this.updateDelegate();
    scope.every(1000, this.updateTime, this);
    this.updateTime();
    this.#showTestButtons();
    scope.on(GameEvent.GAME_RESIZE, this.#fit, this);
    this.#fit();
  }

  /** In a wide window, scenery and weather would extend beyond the phone-sized screen. */
  #fit(): void {
    this.clip = App.StageUtils.getStage().fromScreen(0, 0).x < -1 && !LoginUtil.isFullScreen();
  }

  #bindTaps(): void {
    const { scope } = this;
    const taps: [Display, () => unknown][] = [
      [this.btnSweep, () => App.ViewMgr.open(SWEEP_WINDOW)],
      [this.carriage, () => this.#claim()],
      [this.btnDelegate, () => contributions.all('commissions')[0]?.open()],
      [this.gReward, () => App.ViewMgr.open(STAGE_REWARDS)],
      [this.gChapter, () => this.#showMap()],
    ];
    for (const [part, act] of taps) {
      if (part !== this.carriage) UIUtils.setBtnEffect(part);
      scope.tap(part, act);
    }
  }

  #bindEvents(): void {
    const { scope } = this;
    const { ACTIVITY_UPDATE_CITYVIEW } = ActivityConst;
    const commissionEvents = [
      ...contributions.redEvents([COMMISSIONS_SYSTEM]),
      ACTIVITY_UPDATE_CITYVIEW,
      CommEvent.DAOJU_GX,
      AvatarEvent.AVATAR_UPDATE_PUSH,
    ];
    const bindings: [EventName | EventName[], () => unknown][] = [
      [IdleEvent.IDLE_REFRESH, () => this.updateView()],
      [IdleEvent.DRAGON_INTOCHAPTER_FIN, () => whenFree(() => App.ViewMgr.open(NEW_CHAPTER))],
      [IdleEvent.DRAGON_ONLINE_FIN, () => this.updateTime()],
      [IdleEvent.DRAGON_REWARD_FIN, () => this.updateClearReward()],
      [IdleEvent.ALL_GET, () => this.#collect()],
      [[IdleEvent.CHNAGED_LINE, LoginEvent.LOGIN_END, GameEvent.SCENE_ENTER], () => this.#restart()],
      [LoginEvent.DO_SOCKET_CLOSE, () => this.battleView.clear()],
      [commissionEvents, () => this.updateDelegate()],
      [[ACTIVITY_UPDATE_CITYVIEW, VipConst.VIP_LVUP], () => this.updateSweep()],
      [AvatarEvent.AVATAR_UPDATE_PUSH, () => this.updateChapter()],
    ];
    for (const [names, update] of bindings) scope.on(names, update);
    scope.on(IdleEvent.DRAW_ITEM, ({ data }) => this.#drop(data));
  }

  /** Shows buttons for testers that open a single figure or a chosen fight. */
  #showTestButtons(): void {
    const isTester = platform.checkFuncON(Feature.testersTools);
    this.battleTest.visible = isTester;
    this.modelTest.visible = isTester && App.ViewMgr.isRegister(MODEL_TEST);
    this.scope.tap(this.modelTest, () => App.ViewMgr.open(MODEL_TEST, host.prompt(ASK_HERO)));
    this.scope.tap(this.battleTest, () =>
      App.EventMgr.event(BattleEvent.BATTLE_FIGHT_REPORT_REQ, host.prompt(ASK_FIGHTERS)),
    );
  }

  // ---- the campaign ------------------------------------------------------------------------------------------------

  updateView(): void {
    this.updateChapter();
    this.updateClearReward();
    this.onlineGift.onlineGiftCutDown();
    this.updateSweep();
  }

  /** Shows the chapter's stages. The old chapter stays until the player has moved on to the next one. */
  updateChapter(): void {
    const { stage, oDragonId, leavesChapter, finished } = idle();
    const shownStage = leavesChapter ? IdleConfig.stage(oDragonId!) : stage;
    if (!shownStage) return;
    const stages = IdleConfig.chapters[shownStage.chapterid] ?? [];
    const at = stages.indexOf(shownStage);
    const done = leavesChapter || finished;
    const { UNPASS, PASSED, CUR } = IdleConst;
    for (const [index, fort] of this.#forts.entries()) {
      const data = stages[index];
      fort.visible = data !== undefined;
      const state = index < at ? PASSED : index > at ? UNPASS : done ? PASSED : CUR;
      if (data) fort.data = { state, data, index };
    }
    const middle = FORT_SPACING * at + MIDDLE;
    this.imgLine2.width = FORT_SPACING * (stages.length - 1) + 2 * MIDDLE;
    this.imgLine.width = done ? this.imgLine2.width : middle;
    this.#centre(middle);
    this.listReward.rows = new Rows<CostData>(
      pairs(shownStage.income).map(({ k, v }) => ({ k, v, own: 0, format: '{0}' })),
    );
    const { name = '' } = IdleConfig.dragon_chapter[shownStage.chapterid] ?? {};
    this.labChapter.textFlow = App.tr2(1334, name, shownStage.chapterid);
  }

  /** Centres a short row of stages. A long one is scrolled to the player's stage. */
  #centre(middle: number): void {
    const { gCs, scPoints, imgLine2 } = this;
    const width = Math.min(ROW_WIDTH, imgLine2.width);
    scPoints.width = width;
    // Only long rows are masked, because a mask costs more than everything else here.
    gCs.clip = width < imgLine2.width;
    gCs.scrollH = Math.min(imgLine2.width - width, Math.max(0, middle - width / 2));
  }

  /** Shows the next important reward for passed stages, and the progress towards the next reward of any kind. */
  updateClearReward(): void {
    const model = idle();
    const left = Object.values(IdleConfig.dragon_task).filter(({ id }) => !model.re.includes(id));
    const [next] = left;
    const important = left.find(task => Number(task.important) === 1);
    this.gReward.visible = important !== undefined;
    App.MCUtils.removeEffect(this.effGp, TASK_GLOW.name);
    if (!important || !next) return;
    const passed = model.stagesPassed;
    const red = model.getPassDragonState() === RewardState.CAN_GET;
    const [icon] = icons(pairs(important.reward).slice(0, 1), { popItemTips: false, isBottom: false, red, scale: 0.7 });
    if (icon) this.itemReward.data = icon;
    this.labRewardTips.text = this.#rewardText(important, passed);
    this.pro.maximum = next.target;
    this.pro.value = passed;
    this.proText.text = `${Math.min(passed, next.target)}/${next.target}`;
    if (passed >= next.target) this.scope.clip(this.effGp, TASK_GLOW.name, TASK_GLOW);
  }

  #rewardText(task: StageTaskRow, passed: number): string {
    return idle().hasReached(task) ? App.tr(4404) : App.tr(4403, task.target - passed);
  }

  updateSweep(): void {
    this.redSweep.visible = idle().isFreeSweep();
  }

  updateTime(): void {
    for (const fort of this.#forts) fort.updateTime();
    this.carriage.setTime(idle().bot, idle().capacity);
  }

  // ---- commissions -------------------------------------------------------------------------------------------------

  updateDelegate(): void {
    const state = GameUtils.systemCanOpen(COMMISSIONS_SYSTEM, false) ? commissions() : undefined;
    this.btnDelegate.visible = state !== undefined;
    if (!state) return;
    const { cap, cost, ready, event } = state;
    const owned = ItemConfig.getItemCount(ItemConfig.resourceIds.tournamentCoin);
    this.red.visible = ready || owned >= cap;
    this.tag.visible = event;
    this.bar.maximum = cap;
    this.bar.value = owned;
    const tooFew = owned > 0 && owned < cost;
    const amount = StringUtils.getResourcesStr(Math.min(owned, cap));
    this.progresslb.textFlow = StringUtils.formatTextFlow(
      `<font color="${tooFew ? '0xad1800' : '0xffffff'}">${amount}</font> / ${StringUtils.getResourcesStr(cap)}`,
    );
  }

  // ---- the carriage ------------------------------------------------------------------------------------------------

  #claim(): void {
    // The player gets his income even if the claim for the reminder fails.
    safely('subscribe', () => contributions.all('subscribe')[0]?.(this.subscribeItem.subscribeId), undefined);
    beforeTokens(IdleUtils.getCurIldeTournament(), 'carriage', () => this.#empty());
  }

  /** Empties the carriage, unless the tutorial still needs it full for a later mission. */
  #empty(): void {
    const mission = Number(setting('mission_init', 'rideOpen'));
    const currentMission = App.UserData.find('guide')?.gm?.id;
    if (mission && currentMission && currentMission < mission && !GuideUtil.switchedOff())
      ui.toast(App.tr(1330, GameData.config['mission_base']?.[mission]?.desc ?? ''));
    else void IdleProxy.inst().onlineReward();
  }

  #showMap(): void {
    const map = App.ViewMgr.open(CHAPTER_MAP);
    if (map?.parent === this.parent) map!.childIndex = this.childIndex + 1;
  }

  // ---- the battlefield ---------------------------------------------------------------------------------------------

  #restart(): void {
    this.#collect();
    this.updateTime();
    this.carriage.setMold();
    this.battleView.reset();
  }

  #drop({ x, y }: { x: number; y: number }): void {
    const loot = DropConfig.getReward(idle().stage?.drop ?? 0);
    const drawn = loot[Math.floor(Math.random() * loot.length)];
    if (!drawn) return;
    for (let count = Math.ceil(Math.random() * 3); count > 0; count--) {
      const item = new IdleItemView().setItemid(drawn.k).pos(x + randomOffset(10), y - 80 + randomOffset(5));
      this.gItems.addChild(item).play();
    }
  }

  #collect(): void {
    const { x, y } = this.carriage;
    for (const item of [...this.gItems.children] as IdleItemView[]) item.move(x, y - 60, FLY_MS);
  }

  override close(): void {
    this.scope.clear();
    this.gItems.removeChildren();
  }
}
