import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import type { Scope } from '../../../core/scope';
import { ColorUtils, ItemConfig, icons, Row, withSkin } from '../../../ui';
import { RARE } from '../../lights/lightOver';
import { openSelectView, unfold } from './activity';

const HALF_MS = 210;
export const FLIP_MS = 2 * HALF_MS;
export const POP_MS = 300;
/** How long a rare prize shines through the back before the card turns, in ms. */
export const RARE_DELAY_MS = 700;
const ICON_SCALE = 97 / 108;
const STARS = 'xyfp_db_bkdh_01_1';
const UPRIGHT = { scaleX: 1, scaleY: 1, rotation: 0 };
/** Angles in degrees, with their durations in ms. */
const SHAKE = [
  [-12, 80],
  [12, 90],
  [-8, 80],
  [8, 80],
  [-6, 80],
  [0, 90],
] as const;

interface Card {
  /** Number of the card, from 1. */
  index: number;
  turn: () => void;
}

/** A card of the board. It shows its back, its prize, or a button to choose prizes. */
export class UnfoldRewardItemRenderer extends withSkin(Row<Card>, 'UnfoldRewardItemSkin') {
  isUp = false;

  protected override draw({ turn }: Card): void {
    this.tipsLb.text = App.tr(15720);
    this.initEffect();
    this.updateDisplay();
    this.scope.tap(this.backImg, turn);
    this.scope.tap(this.selectGrp, () => openSelectView());
  }

  updateDisplay(): void {
    // Prizes to choose from, and those of the turned cards.
    const { ws, tw } = unfold.data;
    const isChoosing = Object.keys(ws).length > 0;
    const found = tw[this.data.index];
    this.setItemToUpOrDown(!isChoosing && Boolean(found), found?.[0]);
    if (!isChoosing) return;
    this.backImg.visible = this.itemIV.visible = false;
    this.upGrp.visible = this.selectGrp.visible = true;
  }

  setItemToUpOrDown(up: boolean, prize?: KV): void {
    this.isUp = up;
    this.backImg.visible = this.backImg.touchEnabled = !up;
    this.upGrp.visible = up;
    this.selectGrp.visible = false;
    const [icon] = icons(prize && [prize], { isBottom: true, textSize: 19, scale: ICON_SCALE });
    this.itemIV.visible = Boolean(icon);
    if (icon) this.itemIV.data = icon;
  }

  initEffect(): void {
    Object.assign(this.effectGrp, UPRIGHT);
    this.lightImg.visible = false;
  }

  /** Reveals a prize, and returns whether it is rare. Rare ones shine first, which a tap on the card skips. */
  reveal(animation: Scope, prize: KV | undefined, end: () => void): boolean {
    const { quality = 0 } = (prize && ItemConfig.getItemData(prize.k)) ?? {};
    const isRare = quality >= RARE;
    // Set at once, otherwise the animation of the next card would turn this one again.
    this.isUp = true;
    animation.onEnd(() => {
      this.initEffect();
      this.updateDisplay();
    });
    if (!isRare) this.playReverseEffect(animation, true, prize);
    else {
      const tint = ColorUtils.getHexFlyColorByQuality(quality);
      Object.assign(this.lightImg, { visible: true, alpha: 0, tint });
      animation.tween(this.lightImg).to({ alpha: 1 }, RARE_DELAY_MS).wait(HALF_MS).to({ alpha: 0.6 }, HALF_MS);
      animation.tap(this.backImg, end);
      this.palySelectFinishEffect(animation);
      animation.after(RARE_DELAY_MS, () => this.playReverseEffect(animation, true, prize));
    }
    return isRare;
  }

  /** Turns the card over in two halves. With `up`, its prize is visible afterwards. */
  playReverseEffect(animation: Scope, up: boolean, prize?: KV): void {
    this.backImg.visible = up;
    this.upGrp.visible = !up;
    this.backImg.touchEnabled = false;
    Object.assign(this.effectGrp, UPRIGHT);
    animation
      .tween(this.effectGrp)
      .to({ scaleX: 0.1 }, HALF_MS)
      .call(() => this.setItemToUpOrDown(up, prize))
      .to({ scaleX: 1 }, HALF_MS);
  }

  /** Shows the card of the next board with a burst of stars. */
  playWashEffect(animation: Scope, delay: number): void {
    this.backImg.touchEnabled = false;
    animation.after(delay, () => {
      animation.skeleton(this.washGrp, STARS, { animationName: 'bf', playNum: 1, x: 72, y: 87 });
      Object.assign(this.effectGrp, { scaleX: 0.8, scaleY: 0.8 });
      animation.tween(this.effectGrp).to({ scaleX: 1.03, scaleY: 1.03 }, 160).to({ scaleX: 1, scaleY: 1 }, 140);
      this.updateDisplay();
    });
  }

  /** Shakes the card. */
  palySelectFinishEffect(animation: Scope): void {
    const chain = animation.tween(this.effectGrp);
    for (const [rotation, ms] of SHAKE) chain.to({ rotation }, ms);
  }
}
