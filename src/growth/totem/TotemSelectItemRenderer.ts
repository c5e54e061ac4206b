import { App } from '../../core/App';
import { ItemRenderer, TouchEvent } from '../../engine';
import { UIUtils, withSkin } from '../../ui';
import { TotemEvent } from './TotemEvent';

export interface TotemIcon {
  type: number;
  lv: number;
  iconStr: string;
  isSelect: boolean;
  isActive: boolean;
  isAdvance: boolean;
  isRed: boolean;
}

/** Delay before a new totem gets its colour, while its light effect appears. */
const COLOUR_DELAY_MS = 500;

/** Cell of a totem to select. */
export class TotemSelectItemRenderer extends withSkin(ItemRenderer<TotemIcon>, 'TotemSelectItemRendererSkin') {
  constructor() {
    super();
    this.onPermanent(TouchEvent.TAP, this.#select, this);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labActive.text = App.tr(12112);
  }

  protected override dataChanged(): void {
    const { lv, iconStr, isSelect, isActive, isRed } = this.data;
    this.imgIcon.source = iconStr;
    this.imgLight.visible = isSelect;
    this.imgRed.visible = isRed;
    this.grpActive.visible = !isActive;
    this.grpLv.visible = isActive;
    this.labLv.text = String(lv);
  }

  /** Shows the icon in colour if the totem is active, otherwise in grey. */
  playActiveAnimation(isDelayed: boolean): void {
    App.TimerManager.remove(this.#colour, this);
    if (isDelayed) App.TimerManager.doTimer(COLOUR_DELAY_MS, 1, this.#colour, this);
    else this.#colour();
  }

  #colour(): void {
    UIUtils.setGrayFilter(this.imgIcon, !this.data.isActive);
  }

  #select(): void {
    if (this.data && !this.data.isSelect) App.EventMgr.event(TotemEvent.SELECT_TOTEM, this.data.type);
  }
}
