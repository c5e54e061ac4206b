import type { EntranceIcon } from '../activity/ActivityModel';
import { App } from '../core/App';
import { Scope } from '../core/scope';
import { screen } from '../core/screen';
import { type Group, ItemRenderer, UIEvent } from '../engine';
import type { ActivityItemSkin, CityBtn, FeaturesItemRendererSkin } from '../skins.gen';
import { FireEventType } from '../start/FireEventType';
import { platform } from '../start/platform';
import { UIUtils } from '../ui';
import { CHANNEL_SHOP, type Feature } from './buildings';

declare module '../engine/skin/components' {
  interface Components {
    CityItemRenderer: CityItemRenderer;
  }
}

export interface Plate {
  icon: string;
  lock: 0 | 1;
  red?: boolean;
}

const LOCKED_TINT = 0xdde2ee;

/** The name over a building: grey while it is locked. */
export class CityItemRenderer extends ItemRenderer<Plate> {
  constructor() {
    super();
    this.skinName = 'CityBtn';
  }

  override getCurrentState(): string {
    return this.data?.lock ? 'unlock' : 'lock';
  }

  protected override dataChanged(): void {
    const { icon, lock, red } = this.data;
    this.btnName.source = icon;
    // Filters on standing plates would cost more than the whole city.
    this.bg.source = lock ? 'zjm_img_mingpai_png' : 'zjm_img_mingpai2_png';
    this.btnName.tint = lock ? 0xffffff : LOCKED_TINT;
    this.imgRed.visible = Boolean(lock && red);
    this.invalidateState();
  }
}

export interface CityItemRenderer extends CityBtn {}

export class FeaturesItemRenderer extends ItemRenderer<Feature> {
  constructor() {
    super();
    this.skinName = 'FeaturesItemRendererSkin';
  }

  protected override dataChanged(): void {
    this.icon.bgStr = this.data.icon;
    this.icon.setRedPoint(this.data.red);
  }
}

export interface FeaturesItemRenderer extends FeaturesItemRendererSkin {}

/** The light that runs round what is worth a look. */
export const GLOW = 'gj_mc_zqtx';
export const GLOW_AT = { x: 45, y: 45 };
const ACTIVITIES = 20107;
const SHORT_TIME = 15;
export const ENTRANCES_CHANGED = 'ACTIVITY_UPDATE_CITYVIEW';

interface Shown {
  msg: EntranceIcon;
  /** 1 in the top row. */
  type: number;
  scale: number;
}

/** One entrance, with its dot and the time that it has left. */
export class CityActItemRenderer extends ItemRenderer<Shown> {
  readonly #scope = new Scope();

  constructor() {
    super();
    this.skinName = 'ActivityItemSkin';
    this.on(UIEvent.ADDED, this.#enter, this);
    this.on(UIEvent.REMOVED, this.clearHandler, this);
  }

  override getCurrentState(): string {
    return this.data?.type === 1 ? 'top' : 'right';
  }

  #enter(): void {
    this.clearHandler();
    UIUtils.setBtnEffect(this.box);
    this.#scope.tap(this.box, this.openView, this);
    if (this.data) this.#run();
  }

  protected override dataChanged(): void {
    const { msg, scale } = this.data;
    this.scale = scale;
    this.iconImg.source = msg.icon;
    this.red.visible = msg.isRed;
    this.txt.text = msg.name;
    this.time.visible = msg.time !== -1;
    this.invalidateState();
    if (this.stage) this.#enter();
  }

  #run(): void {
    const { special, time } = this.data.msg;
    if (special) this.#scope.clip(this.icon as Group, GLOW, GLOW_AT);
    if (time === -1) return;
    this.#showTime();
    // One that is over when it comes would ask for fresh entrances without end.
    if (time > 0) this.#scope.every(1000, this.cdCutDown, this);
  }

  #showTime(): void {
    this.timeTxt.text = screen.duration(this.data.msg.time, SHORT_TIME);
  }

  cdCutDown(): void {
    this.data.msg.time--;
    this.#showTime();
    if (this.data.msg.time > 0) return;
    App.TimerManager.remove(this.cdCutDown, this);
    App.EventMgr.event(ENTRANCES_CHANGED);
  }

  openView(): void {
    const { viewId, eId, params = [] } = this.data.msg;
    App.SoundManager.playClickEffect();
    if (viewId === CHANNEL_SHOP) void platform.fireEvent(FireEventType.ORRIN_SHOP);
    else if (viewId === ACTIVITIES) App.ViewMgr.open(viewId, eId, ...params);
    else App.ViewMgr.open(viewId, ...params);
  }

  clearHandler(): void {
    this.#scope.clear();
  }
}

export interface CityActItemRenderer extends ActivityItemSkin {}
