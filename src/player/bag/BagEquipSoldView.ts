import { ask } from '../../common';
import { closeOnceSpent } from '../../common/items/spent';
import { App } from '../../core/App';
import { type KV, pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import { HeroProxy } from '../../hero/HeroProxy';
import { Amount, ColorUtils, DialogView, ItemConfig, type ItemRow, StringUtils, withSkin } from '../../ui';

/** Dialog that sells an amount of one type of equipment. */
export class BagEquipSoldView extends withSkin(DialogView, 'BagEquipSoldSkin') {
  protected override readonly dialog = { title: 7917 };
  #row!: ItemRow;
  #amount!: Amount;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.shuliang.text = App.tr(7918);
    this.useBtn.label = App.tr(1566);
  }

  /** `unworn` is the number of pieces that no general wears. */
  override open(row: ItemRow, unworn: number): void {
    super.open();
    this.#row = row;
    this.itemicon.data = { itemData: row, isBottom: false, popItemTips: false, count: unworn };
    ColorUtils.setTextColorByQuality(this.itemName, row.name, row.quality || 1);
    this.intro.textFlow = App.tr3(row.desc ?? '');
    // Equipment without a price cannot be sold.
    this.useBtn.setEnabled(pairs(row.price).length > 0);
    this.#amount = new Amount(this.scope, {
      label: this.num,
      slider: this.slider,
      least: 0,
      most: unworn,
      steps: [
        [this.jia, 1],
        [this.jian, -1],
      ],
      changed: amount => this.#showPrice(amount),
    });
    this.scope.tap(this.useBtn, this.#sell, this);
    closeOnceSpent(this, row.id);
  }

  #price(amount: number): KV | undefined {
    const [price] = pairs(this.#row.price);
    return price && { k: price.k, v: price.v * amount };
  }

  #showPrice(amount: number): void {
    const price = this.#price(amount);
    this.costnum.text = price ? StringUtils.getResourcesStr(price.v) : '';
    this.costicon.source = price ? ItemConfig.getItemIcon(price.k) : '';
  }

  #sell(): void {
    const amount = this.#amount.value;
    const { k, v } = this.#price(amount)!;
    if (amount) ask(App.tr(3335, v, ItemConfig.getItemName(k)), () => this.#send(amount));
    else ui.toast(App.tr(7919));
  }

  #send(amount: number): void {
    this.scope.wait(HeroProxy.inst().equipSold(this.#row.id, amount), sold => sold && this.closeSelf());
  }
}
