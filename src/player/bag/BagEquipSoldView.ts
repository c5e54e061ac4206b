import { ask } from '../../common';
import { App } from '../../core/App';
import type { KV } from '../../core/GameUtils';
import { screen } from '../../core/screen';
import { HeroProxy } from '../../hero/HeroProxy';
import { ColorUtils, DialogView, ItemConfig, type ItemRow, pairs, StringUtils, wearing } from '../../ui';

/** Sells some pieces of one kind of equipment. */
export class BagEquipSoldView extends wearing(DialogView, 'BagEquipSoldSkin') {
  protected override readonly dialog = { title: 7917 };
  #row!: ItemRow;
  #free = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.shuliang.text = App.tr(7918);
    this.useBtn.label = App.tr(1566);
  }

  override open(row: ItemRow, free: number): void {
    super.open();
    this.#row = row;
    this.#free = free;
    this.itemicon.data = { itemData: row, isBottom: false, popItemTips: false, count: free };
    ColorUtils.setTextColorByQuality(this.itemName, row.name, row.quality || 1);
    this.intro.textFlow = App.tr3(row.desc ?? '');
    this.#bindSlider();
    // What has no price is not given away for nothing.
    this.useBtn.allow(this.#price !== undefined);
    this.scope.tap(this.jia, () => this.#step(1));
    this.scope.tap(this.jian, () => this.#step(-1));
    this.scope.tap(this.useBtn, this.#sell, this);
  }

  #bindSlider(): void {
    const { slider } = this;
    Object.assign(slider, { miniNum: 0, maxiNum: this.#free });
    slider.setSliderChangeHandler(this.#refresh, this);
    slider.openListener();
    this.scope.add(() => slider.removeListener());
    slider.sliderValue = Math.min(1, this.#free);
  }

  get #amount(): number {
    return Math.round(this.slider.sliderValue);
  }

  get #price(): KV | undefined {
    const [price] = pairs(this.#row.price);
    return price && { k: price.k, v: price.v * this.#amount };
  }

  #refresh(): void {
    const price = this.#price;
    this.num.text = String(this.#amount);
    this.costnum.text = price ? StringUtils.getResourcesStr(price.v) : '';
    this.costicon.source = price ? ItemConfig.getItemIcon(price.k) : '';
  }

  #step(by: number): void {
    const next = this.#amount + by;
    if (next >= 0 && next <= this.#free) this.slider.sliderValue = next;
  }

  #sell(): void {
    const { k, v } = this.#price!;
    if (this.#amount) ask(App.tr(3335, v, ItemConfig.getItemName(k)), () => this.#send());
    else screen.toast(App.tr(7919));
  }

  async #send(): Promise<void> {
    if (await HeroProxy.inst().equipSold(this.#row.id, this.#amount)) this.closeSelf();
  }
}
