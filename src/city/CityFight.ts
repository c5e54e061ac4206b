import { App } from '../core/App';
import { contributions } from '../core/contributions';
import { GameData } from '../core/GameData';
import { Scope } from '../core/scope';
import { CITY } from '../core/views/screens';
import { Component, Image, stopTweens, UIEvent } from '../engine';
import { withSkin } from '../ui/withSkin';

/** The front icon leads to the other scene. The icon behind it is small and grey, and shows where the player is. */
const FRONT = { x: 41, scaleX: 1, scaleY: 1 };
const BEHIND = { x: 0, scaleX: 0.7, scaleY: 0.7 };
const SWAP_MS = 300;
/** Separate pictures for each state, because a permanent greyscale filter would cost more than the whole bar. */
const ICONS = {
  city: { front: 'zjm_btn_zhucheng_png', behind: 'zjm_btn_zhucheng2_png' },
  fight: { front: 'zjm_btn_zhanchang_png', behind: 'zjm_btn_zhanchang2_png' },
};
/** Delay of the red dot, until the icons have stopped moving. */
const RED_DOT_DELAY_MS = 500;

/** Key in `reds` of the stage reward, which lights the red dot of the idle battlefield. */
const STAGE_REWARD = 'stageReward';
/** Number of the system of commissions, which is also the key of its red dot. */
const COMMISSIONS = 22;
/** Further red dots: a full carriage or a free sweep, commissions, and the gift of the next system to open. */
const FIELD_REDS = ['idle', COMMISSIONS, 'newSystemOpen'];

/** Whether the idle battlefield has a red dot. During a reconnect, only the stage reward is known. */
const isFieldRed = (): boolean =>
  contributions.isRed(STAGE_REWARD) || (GameData.readyNotify && FIELD_REDS.some(name => contributions.isRed(name)));

/** The two icons that switch between the city and the idle battlefield. */
export class CityFight extends withSkin(Component, 'CityFightSkin') {
  readonly #scope = new Scope();

  constructor() {
    super();
    this.onPermanent(UIEvent.ADDED, this.#listen, this);
    this.onPermanent(UIEvent.REMOVED, this.close, this);
  }

  /** The scene to which a tap leads. */
  override get tapMeaning(): string {
    return App.ViewMgr.isOpen(CITY) ? 'fight' : 'city';
  }

  #listen(): void {
    this.#scope.clear();
    this.#scope.on(contributions.redEvents([STAGE_REWARD, ...FIELD_REDS]), this.updateEffect, this);
  }

  /** Arranges the icons for the scene. `atOnce` skips the animation and assumes the city, where the game starts. */
  doSwitch(atOnce = false): void {
    this.removeEffect();
    const inCity = atOnce || App.ViewMgr.isOpen(CITY);
    this.#place('city', !inCity, atOnce);
    this.#place('fight', inCity, atOnce);
    this.#scope.after(RED_DOT_DELAY_MS, this.updateEffect, this);
  }

  #place(name: keyof typeof ICONS, front: boolean, atOnce: boolean): void {
    const icon = this[name];
    stopTweens(icon);
    this.setChildIndex(icon, Number(front));
    icon.source = ICONS[name][front ? 'front' : 'behind'];
    const place = front ? FRONT : BEHIND;
    if (atOnce) Object.assign(icon, place);
    else this.#scope.tween(icon).to(place, SWAP_MS);
  }

  /** Shows or hides the red dot, which is in the part `effect`. */
  updateEffect(): void {
    const settled = this.getChildAt(1) === this.fight && this.fight.scaleX === 1;
    if (settled && isFieldRed()) this.addEffect();
    else this.removeEffect();
  }

  addEffect(): void {
    if (!this.effect.numChildren) {
      this.effect.addChild(Object.assign(new Image('com_img_hongdian_png'), { top: 0, right: 0 }));
    }
  }

  removeEffect(): void {
    this.effect.removeChildren();
  }

  close(): void {
    this.#scope.clear();
  }
}
