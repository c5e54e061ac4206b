import type { EntranceIcon } from '../activity/ActivityModel';
import { App } from '../core/App';
import { GameEvent } from '../core/EventMgr';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { handIns } from '../core/handin';
import { screen } from '../core/screen';
import { BaseUiView } from '../core/views/BaseUiView';
import { LayerManager } from '../core/views/LayerManager';
import { classes, type Display, Group, Image, type ItemTap, Rows, TouchEvent, UIEvent } from '../engine';
import { GuideEvent } from '../guide/GuideEvent';
import { GuideUtil } from '../guide/GuideUtil';
import { AvatarEvent } from '../player/AvatarEvent';
import type { CitySkin } from '../skins.gen';
import { LoginUtil } from '../start/LoginUtil';
import { Button, JumpUtils, UIUtils } from '../ui';
import {
  BIRDS,
  BUILDING_CLIPS,
  drifts,
  MAP_CLIPS,
  type Placed,
  SHOALS,
  SHOALS_AFTER_MS,
  WALKS,
  wideClips,
  wideDrifts,
} from './ambience';
import {
  BUILDINGS,
  type BuildingName,
  buildings,
  DOWN,
  enterBuilding,
  entrances,
  type Feature,
  featureEvents,
  featureRed,
  marketEvents,
  openFeatures,
  plateEvents,
  RIGHT,
  TOP,
  tavernEvents,
} from './buildings';
import { Roaming, type Way } from './Roaming';
import {
  CityActItemRenderer,
  type CityItemRenderer,
  ENTRANCES_CHANGED,
  FeaturesItemRenderer,
  GLOW,
  GLOW_AT,
} from './renderers';

/** The ground of wide stages, in tiles. */
const WIDE = { width: 2276, height: 1281 };
/** A finger trembles by as much when it taps. */
const TREMBLE = 8;
const SHOP = 12;
const FIRST_CHARGE = 20121;
const FIRST_CHARGE_CTRL = 10034;
const FIRST_CHARGE_JUMP = 3300;
const ONLINE_GIFTS = 30206;
const CLAIMABLE = 4803;
/** Of the player's settings: whether the tutorial shows. */
const GUIDE_SETTING = 3;
const CELL = { width: 80, height: 98 };
const SIDE_CELL = { width: 89, height: 97 };

const novice = (): boolean => !GuideUtil.finishRedPointMission();
const firstCharge = () => App.UserData.look('firstCharge');

interface PlayOpen extends Display {
  open(): void;
  close(): void;
}

/** The home screen: a city to drag about, with a door to every hall, and the entrances that float over it. */
export class CityView extends BaseUiView {
  topActCurr = false;
  #features = new Rows<Feature>();
  #touched = new WeakMap<Display, { x: number; y: number }>();
  #toggle: Button | undefined;
  #giftGlows = false;
  readonly #roaming = new Roaming();
  #wide: Group | undefined;
  #playOpen: PlayOpen | undefined;

  constructor() {
    super();
    this.skinName = 'CitySkin';
    this.setResGp('release_playopen');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.txt.text = App.tr(4800);
    this.#playOpen = makeIfKnown<PlayOpen>('PlayOpenComponent');
    if (this.#playOpen) this.playOpen.addChild(this.#playOpen);
    if (LoginUtil.isFullScreen()) this.#widen();
  }

  // ---- opening and closing -----------------------------------------------------------------------------------------

  override open(): void {
    super.open();
    this.#roaming.start();
    this.scope.add(() => this.#roaming.stop());
    if (this.#wide) this.addPcAnimation();
    else this.addAnimation();
    this.xushiCan.visible = handIns.isRed(BUILDINGS.xs.system);
    this.actRightInit();
    this.downAcinit();
    this.#openDoors();
    this.#listFeatures();
    this.init();
    this.actListInit();
    this.#playOpen?.open();
    this.resetUI();
    this.#subscribe();
    this.#startGifts();
    this.addNewGuide();
    const guide = LayerManager.getLayer(LayerManager.UI_Guild);
    if (guide) guide.visible = Boolean(App.UserData.avatar.avatarInfo.stt?.[GUIDE_SETTING] ?? 1);
  }

  override close(): void {
    super.close();
    this.#playOpen?.close();
    (GuideUtil.NAVIGATION_MISSION_VIEW as Display | undefined)?.removeFromParent();
    for (const row of [this.actlist, this.actRight, this.actdown]) row.removeChildren();
    this.#giftGlows = false;
  }

  #subscribe(): void {
    const { scope } = this;
    scope.on([...plateEvents(), GuideEvent.GUIDE_GET_AWARD_RES, AvatarEvent.AVATAR_UPDATE_PUSH], this.init, this);
    scope.on(featureEvents(), this.updateFeaturesRed, this);
    scope.on(marketEvents(), this.shopRed, this);
    scope.on(tavernEvents(), this.juXianGe, this);
    scope.on(GameEvent.GAME_RESIZE, this.resetUI, this);
    scope.on(['SHOP_CHANGERED', ENTRANCES_CHANGED, GuideEvent.GUIDE_GET_AWARD_RES], this.changeActivityBtn, this);
  }

  // ---- buildings ---------------------------------------------------------------------------------------------------

  #openDoors(): void {
    for (const [name] of buildings) {
      const door = this[`${name}gp`];
      UIUtils.setBtnEffect(door);
      this.scope.listen(door, TouchEvent.BEGIN, this.recordPos, this);
      this.scope.tap(door, this.buttonEvent, this);
      this.scope.add(() => {
        UIUtils.setBtnEffect(door, false);
        door.scale = 1;
      });
    }
  }

  private recordPos({ currentTarget, stageX, stageY }: TouchEvent): void {
    this.#touched.set(currentTarget, { x: stageX, y: stageY });
  }

  private buttonEvent({ currentTarget: door, stageX, stageY }: TouchEvent): void {
    const start = this.#touched.get(door);
    if (start && (Math.abs(stageX - start.x) > TREMBLE || Math.abs(stageY - start.y) > TREMBLE)) {
      door.scale = 1;
      return;
    }
    App.SoundManager.playClickEffect();
    enterBuilding(buildings.find(([name]) => this[`${name}gp`] === door)![1]);
  }

  /** Draws all plates anew: who is locked, and who calls. */
  init(): void {
    const held = novice();
    for (const [name, { system, icon, red }] of buildings) {
      const open = GameUtils.systemCanOpen(system, false);
      const calls = open && !held && red();
      if (name === 'xs') this.xushiCan.visible = calls;
      this.#plate(name).data = open ? { icon, lock: 1, red: name !== 'xs' && calls } : { icon, lock: 0 };
    }
  }

  #plate(name: BuildingName): CityItemRenderer {
    return this[`${name}Btn`];
  }

  shopRed(): void {
    const plate = this.#plate('xs');
    if (!plate.data || !GameUtils.systemCanOpen(SHOP, false)) return;
    const red = BUILDINGS.xs.red();
    this.xushiCan.visible = red;
    plate.data = { ...plate.data, red };
  }

  juXianGe(): void {
    const plate = this.#plate('jxg');
    if (plate.data) plate.data = { ...plate.data, red: BUILDINGS.jxg.red() };
  }

  // ---- features ----------------------------------------------------------------------------------------------------

  #listFeatures(): void {
    this.#features = new Rows(openFeatures());
    this.featuresList.renderer = FeaturesItemRenderer;
    this.featuresList.rows = this.#features;
    this.scope.listen(this.featuresList, UIEvent.ITEM_TAP, this.selefItem, this);
    this.updateFeaturesRed();
  }

  updateFeaturesRed(): void {
    for (const feature of this.#features.source) feature.red = featureRed(feature.sysid);
    this.#features.refresh();
  }

  private selefItem({ data }: { data?: ItemTap<Feature> }): void {
    if (data && GameUtils.systemCanOpen(data.item.sysid)) App.ViewMgr.open(data.item.view);
  }

  // ---- the ground --------------------------------------------------------------------------------------------------

  /** Puts the middle of the city before the player. */
  resetUI(): void {
    const { viewport } = this.map;
    const { width, height } = App.StageUtils.getStage();
    if (!viewport) return;
    // A mask costs more than all else here: only beside a phone's picture on a wide window the map would go on.
    viewport.clip = App.StageUtils.getStage().fromScreen(0, 0).x < -1;
    if (this.#wide) {
      const cover = Math.max(1, width / WIDE.width, height / WIDE.height);
      this.#wide.scale = Math.round(cover * 100) / 100;
      return;
    }
    const scale = Math.max(1, width / this.mapct.width);
    const top = width > 900 ? 190 : App.StageUtils.FIX_TOP > 0 ? 150 : 160;
    this.mapct.scale = scale;
    viewport.scrollH = Math.max(0, (this.mapct.width * scale - width) / 2);
    viewport.scrollV = Math.max(0, Math.min(top, this.mapct.height * scale - height));
  }

  #widen(): void {
    this.map.scrollPolicyH = this.map.scrollPolicyV = 'off';
    const middle = { anchorOffsetX: WIDE.width / 2, anchorOffsetY: WIDE.height / 2 };
    Object.assign(this.mapct, { ...WIDE, ...middle, horizontalCenter: 0, verticalCenter: 0 });
    this.bgimg.removeFromParent();
    this.#wide = Object.assign(new Group(), { ...WIDE, ...middle, horizontalCenter: 0, verticalCenter: 0 });
    for (let row = 0; row < 3; row++) {
      for (let column = 0; column < 3; column++) {
        const tile = new Image(`90000_${row}_${column}_png`);
        this.#wide.addChild(Object.assign(tile, { x: 759 * column, y: 427 * row }));
      }
    }
    this.mapct.addChildAt(this.#wide, 0);
    this.currentState = 'wide';
    this.resetUI();
  }

  addAnimation(): void {
    this.#drift(drifts(), this.mapct.getChildIndex(this.bgimg) + 1);
    this.#play(MAP_CLIPS);
    this.scope.after(SHOALS_AFTER_MS, this.#addShoals, this);
    this.#animate();
    for (const { part, clip, ...way } of BIRDS) this.#roam(this[part], clip, way);
    for (const { clip, ...way } of WALKS) this.#roam(this.#holder(), clip, { ...way, fades: true });
  }

  addPcAnimation(): void {
    this.#drift(wideDrifts(App.StageUtils.getWidth(), WIDE.width), 1);
    this.#play(wideClips(this.#wide!.scale));
    this.#animate();
    for (const { part, clip, wideFrom, wideTo, ...way } of BIRDS)
      this.#roam(this[part], clip, { ...way, from: wideFrom, to: wideTo ?? way.to });
  }

  #play(clips: Placed[]): void {
    for (const { name, x, y } of clips) this.scope.clip(this.mapct, name, { x, y });
  }

  readonly #addShoals = (): void => {
    for (const { name, x, y } of SHOALS) this.scope.clip(this.mapct, name, { x, y });
  };

  #animate(): void {
    for (const [part, { name, x, y }] of BUILDING_CLIPS) this.scope.clip(this[part], name, { x, y, index: 1 });
  }

  #roam(holder: Group, clip: string, way: Way): void {
    this.scope.clip(holder, clip);
    this.#roaming.add(holder, way);
  }

  #drift(clouds: ReturnType<typeof drifts>, index: number): void {
    for (const { picture, ahead, ...way } of clouds) {
      const cloud = this.#holder(index);
      for (const x of ahead ? [0, ahead] : [0]) cloud.addChild(Object.assign(new Image(picture), { x }));
      this.#roaming.add(cloud, way);
    }
  }

  /** A place on the map for as long as the city is open. */
  #holder(index = this.mapct.numChildren): Group {
    const holder = Object.assign(new Group(), { touchEnabled: false, touchChildren: false, includeInLayout: false });
    this.scope.add(() => holder.removeFromParent());
    return this.mapct.addChildAt(holder, index);
  }

  // ---- entrances of activities -------------------------------------------------------------------------------------

  changeActivityBtn(): void {
    this.actRightInit();
    this.actListInit();
    this.downAcinit();
  }

  actListInit(): void {
    this.actlist.layout = {
      type: 'tile',
      horizontalGap: 4,
      verticalGap: 2,
      columnWidth: CELL.width,
      rowHeight: CELL.height,
      requestedColumnCount: Math.floor((App.StageUtils.getWidth() - 126) / 84),
    };
    const list = entrances(TOP, novice());
    this.actlist.removeChildren();
    this.topActCurr = list.length > 0;
    if (list.length) {
      this.actlist.addChild(this.#makeToggle());
      this.#addTop(list);
      this.scope.frames(1, this.#placeCard, this);
    }
    this.showFirstChargeCard();
  }

  #makeToggle(): Group {
    this.#toggle = Object.assign(new Button(), { bgStr: 'zjm_btn_zk_png', horizontalCenter: 0, verticalCenter: -20 });
    this.#toggle.on(TouchEvent.TAP, this.actBtnEvent, this);
    return cell(CELL, this.#toggle);
  }

  #addTop(list: EntranceIcon[]): void {
    for (const msg of list) this.actlist.addChild(cell(CELL, entrance(msg, 1)));
  }

  private actBtnEvent(): void {
    this.topActCurr = !this.topActCurr;
    this.#toggle!.bgStr = this.topActCurr ? 'zjm_btn_zk_png' : 'zjm_btn_sq_png';
    if (this.topActCurr) this.#addTop(entrances(TOP, novice()));
    else while (this.actlist.numChildren > 1) this.actlist.removeChildAt(1);
    this.showFirstChargeCard();
  }

  actRightInit(): void {
    this.actRight.removeChildren();
    for (const msg of entrances(RIGHT, novice())) this.actRight.addChild(cell(SIDE_CELL, entrance(msg, 2)));
    this.rightActBox.height = this.actRight.height;
  }

  downAcinit(): void {
    this.actdown.removeChildren();
    for (const msg of entrances(DOWN, novice())) {
      this.actdown.addChild(Object.assign(cell(SIDE_CELL, entrance(msg, 2, 0.9)), { scale: 0.9 }));
    }
  }

  // ---- gifts -------------------------------------------------------------------------------------------------------

  #startGifts(): void {
    this.scope.tap(this.onlineGiftBtn, this.onOnlineGiftBtnClick, this);
    UIUtils.setBtnEffect(this.onlineGiftBtn);
    this.scope.tap(this.firstChargeImg, this.onFirstChargeImgClick, this);
    this.scope.every(1000, this.onlineGiftCutDown, this);
    this.onlineGiftCutDown();
    if (firstCharge()?.showTipsCard?.()) this.scope.every(1000, this.showFirstChargeCard, this);
  }

  onlineGiftCutDown(): void {
    const { dragon_init: init, dragon_online: gifts = {} } = GameData.config;
    const idle = App.UserData.look('idle');
    const level = Number(init?.['onlineLv']?.value ?? 0);
    const claimed: number[] = idle?.or ?? [];
    const done = claimed.length >= Object.keys(gifts).length;
    const shown = Boolean(idle) && !done && App.UserData.avatar.level >= level;
    this.onlineGiftGrp.visible = this.onlineGiftBtn.touchEnabled = shown;
    if (idle && done) this.clearHandler();
    if (!shown) return;
    const ready = Object.values(gifts).some(({ id, time }) => time <= idle.hol && !claimed.includes(id));
    this.onlineGiftCdLb.text = ready ? App.tr(CLAIMABLE) : screen.duration(idle.nt ?? 0, 1);
    this.#glow(ready);
  }

  #glow(on: boolean): void {
    if (on === this.#giftGlows) return;
    this.#giftGlows = on;
    if (on) this.scope.clip(this.onlineGiftBtn, GLOW, GLOW_AT);
    else App.MCUtils.removeEffect(this.onlineGiftBtn, GLOW);
  }

  /** Nothing is left to count down for. */
  clearHandler(): void {
    App.TimerManager.remove(this.onlineGiftCutDown, this);
    this.#glow(false);
  }

  private onOnlineGiftBtnClick(): void {
    App.ViewMgr.open(ONLINE_GIFTS);
  }

  /** Beside the icon that it speaks of. */
  readonly #placeCard = (): void => {
    const icons = this.actlist.children.slice(1).map(holder => (holder as Group).getChildAt(0) as CityActItemRenderer);
    const icon = icons.find(({ data }) => data?.msg.viewId === FIRST_CHARGE);
    if (!icon) return;
    const { x, y } = icon.localToStage(0, 0);
    Object.assign(this.firstChargeImg, { x: x + 70, y: y - 15 - App.StageUtils.FIX_TOP });
  };

  showFirstChargeCard(): void {
    this.firstChargeImg.visible = this.topActCurr && Boolean(firstCharge()?.showTipsCard?.());
    if (App.CtrlMgr.getCtrl(FIRST_CHARGE_CTRL)?.needOpenCard === false) this.clearFirstChargeHandler();
  }

  clearFirstChargeHandler(): void {
    App.TimerManager.remove(this.showFirstChargeCard, this);
  }

  private onFirstChargeImgClick(): void {
    void JumpUtils.jumpToView(FIRST_CHARGE_JUMP);
  }

  // ---- the tutorial ------------------------------------------------------------------------------------------------

  /** The mission panel follows the player from city to city. */
  addNewGuide(): void {
    const shared = GuideUtil.NAVIGATION_MISSION_VIEW as any;
    if (!App.UserData.guide?.gm) {
      shared?.removeFromParent();
    } else if (shared) {
      this.addChild(shared);
      if (!novice()) shared.updateDesc();
    } else {
      const panel = makeIfKnown<any>('GuideMission');
      if (!panel) return;
      GuideUtil.NAVIGATION_MISSION_VIEW = panel;
      this.addChild(panel);
      this.addChild(this.playOpen);
      panel.guideStart();
    }
  }
}

export interface CityView extends CitySkin {}

/** Other modules' parts of this screen come with them. */
const makeIfKnown = <T>(name: string): T | undefined => (classes.get(name) ? classes.create(name) : undefined);

function entrance(msg: EntranceIcon, type: number, scale = 1): CityActItemRenderer {
  return Object.assign(new CityActItemRenderer(), { data: { msg, type, scale } });
}

function cell(size: { width: number; height: number }, child: Display): Group {
  const holder = Object.assign(new Group(), { ...size, touchThrough: true });
  holder.addChild(child);
  return holder;
}
