import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { GENERALS_WINDOW, LINE_UPS_TAB, SHARED_GENERAL } from '../../core/views/screens';
import { ItemRenderer, stopTweens, TouchEvent, tween, UIEvent } from '../../engine';
import type { SharedHero } from '../../hero/Hero';
import { type ItemRow, JumpUtils, withSkin } from '../../ui';

const PROFILE_VIEW = 20000;
/** Type of the line-up that other players see. */
const SHOWN_LINE_UP = 1;
/** Jump that returns to this page. */
const BACK_JUMP = 300;

/** One place of a line-up. */
export interface Cast {
  /** The general in this place, with the row of his type. */
  inf: { inf: ItemRow; id?: number; level: number; star: number } | null;
  /** Whether this is the player's own line-up. Then a tap opens the general, or the line-up if the place is empty. */
  isClick: boolean;
  /** Another player's general, whose details a tap opens. */
  hv?: SharedHero;
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Opens the details of one of the player's generals. `back` is called when they close. */
    heroDetails?: (id: number, back: () => void) => unknown;
  }
}

export class CastItemRenderer extends withSkin(ItemRenderer<Cast>, 'CastItemRendererSkin') {
  constructor() {
    super();
    this.on(TouchEvent.TAP, this.#open, this);
    this.on(UIEvent.ADDED, this.#pulse, this);
    this.on(UIEvent.REMOVED, () => stopTweens(this.imgHide), this);
  }

  protected override dataChanged(): void {
    const { inf, isClick } = this.data;
    this.hero.visible = Boolean(inf);
    this.imgBg.visible = !inf;
    this.imgHide.visible = isClick;
    if (inf) this.hero.data = { itemData: inf.inf, lv: inf.level, star: inf.star, popItemTips: false };
    this.#pulse();
  }

  /** Pulses the plus sign on a place of the player's own line-up. */
  #pulse(): void {
    stopTweens(this.imgHide);
    this.imgHide.alpha = 1;
    if (!this.imgHide.visible || !this.stage) return;
    tween(this.imgHide, { loop: true })
      .wait(1000)
      .to({ alpha: 0.5 }, 1000, 'sineInOut')
      .to({ alpha: 1 }, 1000, 'sineInOut');
  }

  #open(): void {
    const { inf, isClick, hv } = this.data;
    if (isClick) this.#openOwn(inf?.id);
    else if (hv) App.ViewMgr.open(SHARED_GENERAL, hv);
  }

  #openOwn(hero?: number): void {
    const back = () => void JumpUtils.jumpToView(BACK_JUMP);
    const [details] = contributions.all('heroDetails');
    const opened =
      hero && details
        ? details(hero, back)
        : App.ViewMgr.open(GENERALS_WINDOW, LINE_UPS_TAB, { type: SHOWN_LINE_UP, backFuc: back });
    if (opened) App.ViewMgr.close(PROFILE_VIEW);
  }
}
