import { payFor } from '../../common';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ColorUtils, DialogView, ItemConfig, withSkin } from '../../ui';
import { FarmConfig } from './FarmConfig';
import { FarmEvent } from './FarmEvent';
import { FarmProxy } from './FarmProxy';
import type { Convoy } from './types';

const GOLD = 1;

/** Returns the price of an escort, which depends on the remaining time and the load. */
export function escortPrice({ left, num }: Pick<Convoy, 'left' | 'num'>): number {
  // In each rate, `v` is the gold for `k` seconds, or for `k` of the load.
  const [timeRate, loadRate] = pairs(FarmConfig.getInitVale('peace'));
  return Math.ceil((left.leftMs / 1000 / timeRate!.k) * timeRate!.v + (num / loadRate!.k) * loadRate!.v);
}

/** Offers an escort for the player's convoy. It gets cheaper as the convoy approaches its end. */
export class FarmTipView extends withSkin(DialogView, 'FarmTipSkin') {
  protected override readonly dialog = { title: 17943, closeButtons: ['btn1'] };

  override open(): void {
    super.open();
    this.lbStr1.text = App.tr(17945);
    this.lbStr2.text = App.tr(17946);
    this.btn0.label = App.tr(17951);
    this.btn1.label = App.tr(17952);
    this.scope.tap(this.btn0, () => {
      const price = { k: GOLD, v: this.getUseNum() };
      payFor(price, { pay: () => void FarmProxy.inst().farmEmployReq() });
    });
    this.scope.on(FarmEvent.FARM_TRANSPORT_PUSH, this.updateTime, this);
    this.scope.every(1000, this.updateTime, this);
    this.updateTime();
  }

  getUseNum(): number {
    const { my } = App.UserData.farm;
    return my ? escortPrice(my) : 0;
  }

  updateTime(): void {
    const { my } = App.UserData.farm;
    // If the reply to the purchase was lost, the next login shows the escort (`f`).
    if (!my || my.f || my.left.left() <= 0) {
      // One frame later, because the view may still be opening.
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    const cost = this.getUseNum();
    this.lbCost.textFlow = App.tr2(17944, cost, ColorUtils.enough(ItemConfig.getItemCount(GOLD) >= cost));
  }
}
