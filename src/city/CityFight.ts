import { App } from '../core/App';
import { GameData } from '../core/GameData';
import { GameUtils } from '../core/GameUtils';
import { Scope } from '../core/scope';
import { Component, type Group, Image, stopTweens, UIEvent } from '../engine';
import type { CityFightSkin } from '../skins.gen';
import { UIUtils } from '../ui';
import { CITY } from './CityCtrl';

declare module '../engine/skin/components' {
  interface Components {
    CityFight: CityFight;
  }
}

/** In front and full size stands where a tap leads; behind it, small and grey, where the player is. */
const FRONT = { x: 41, scaleX: 1, scaleY: 1 };
const BEHIND = { x: 0, scaleX: 0.7, scaleY: 0.7 };
const TURN_MS = 300;
/** Once the icons stand still. */
const DOT_MS = 500;

const CAN_GET = 1;

const REFRESHING = [
  'IDLE_UPDATE_ONLINE_REWARD_STATE',
  'UPDATE_REWARD_STATE',
  'IdleEvent_DRAGON_REWARD_FIN',
  'LVCHANGE',
];

/** Something waits on the idle field. */
function fieldCalls(): boolean {
  const [idle, delegate, next] = ['idle', 'delegate', 'newSystemOpen'].map(field => App.UserData.look(field));
  if (idle?.getPassDragonState?.() === CAN_GET) return true;
  if (!GameData.readyNotify) return false;
  const freeSweep = idle?.getSweepCost && !idle.getSweepCost()?.length;
  return Boolean(delegate?.canGet?.() || idle?.canGet?.() || freeSweep || next?.getRed?.());
}

/** The two icons that take the player from the city to the field and back. */
export class CityFight extends Component {
  readonly #scope = new Scope();

  constructor() {
    super();
    this.skinName = 'CityFightSkin';
    this.on(UIEvent.REMOVED, this.close, this);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(UIEvent.ADDED, this.#listen, this);
  }

  #listen(): void {
    this.#scope.clear();
    this.#scope.on(REFRESHING, this.updateEffect, this);
  }

  /** Lays the icons out for the scene in front; with the flag at once, as if that were the city. */
  doSwitch(atOnce: unknown = false): void {
    this.removeEffect();
    const inCity = atOnce === true || App.ViewMgr.isOpen(CITY);
    this.#place(this.city, !inCity, atOnce === true);
    this.#place(this.fight, inCity, atOnce === true);
    this.#scope.after(DOT_MS, this.updateEffect, this);
  }

  #place(icon: Image, front: boolean, atOnce: boolean): void {
    stopTweens(icon);
    this.setChildIndex(icon, Number(front));
    UIUtils.setGrayFilter(icon, !front);
    const place = front ? FRONT : BEHIND;
    if (atOnce) Object.assign(icon, place);
    else this.#scope.tween(icon).to(place, TURN_MS);
  }

  updateEffect(): void {
    const settled = this.getChildAt(1) === this.fight && this.fight.scaleX === 1;
    if (settled && fieldCalls()) this.addEffect();
    else this.removeEffect();
    GameUtils.selectMainDownMenu(this);
  }

  addEffect(): void {
    if (!this.effect.numChildren) {
      this.effect.addChild(Object.assign(new Image('com_img_hongdian_png'), { top: 0, right: 0 }));
    }
  }

  removeEffect(): void {
    (this.effect as Group).removeChildren();
  }

  close(): void {
    this.#scope.clear();
  }
}

export interface CityFight extends CityFightSkin {}
