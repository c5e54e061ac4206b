import { Component, type Image, stopTweens, tween } from '../../engine';

const TRAIL_MS = 500;

/** A bar with a second one behind it that shows the latest loss, and shrinks slowly. */
export class TrailBar extends Component {
  declare imgBar: Image;
  declare imgDec: Image;
  #total = 0;
  #value = 0;

  get total(): number {
    return this.#total;
  }

  get value(): number {
    return this.#value;
  }

  /** Sets both values at once, without a trail. */
  start(total: number, value: number): void {
    stopTweens(this.imgDec);
    this.#total = total;
    this.#value = Math.max(0, value);
    this.imgBar.scaleX = this.imgDec.scaleX = this.#share;
  }

  set(value: number): void {
    const lost = value < this.#value;
    this.#value = Math.max(0, value);
    this.imgBar.scaleX = this.#share;
    stopTweens(this.imgDec);
    if (lost) tween(this.imgDec).to({ scaleX: this.#share }, TRAIL_MS);
    else this.imgDec.scaleX = this.#share;
  }

  get #share(): number {
    return this.#total > 0 ? Math.min(1, this.#value / this.#total) : 0;
  }
}

export class BattleHpBarView extends TrailBar {
  constructor() {
    super();
    this.skinName = 'BattleHpBarSkin';
  }
}

/** An armour bar, visible only while the unit has armour. */
export class BattleArmorView extends TrailBar {
  constructor() {
    super();
    this.skinName = 'BattleArmorSkin';
  }

  override start(total: number, value: number): void {
    super.start(total, value);
    this.visible = value > 0;
  }

  override set(value: number): void {
    super.set(value);
    this.visible = value > 0;
  }
}

/** The total health of one side. */
export class TotalHpBarView extends TrailBar {
  constructor() {
    super();
    this.skinName = 'TotalHpBarSkin';
  }

  /** Sets the colours of the player's or the enemy's side. */
  paint(own: boolean): void {
    this.imgBar.source = own ? 'zd_bar_dfwflv_png' : 'zd_bar_dfzred_png';
    this.imgDec.source = own ? 'zd_bar_dfzred_png' : 'zd_bar_dfzzi_png';
  }
}
