import type { KV } from '../../core/kv';
import { ItemRenderer } from '../../engine';
import { ColorUtils, ItemConfig, withSkin } from '../../ui';

/** A line with an item and its count. */
export class ItemsTipsDetailsItemRenderer extends withSkin(ItemRenderer<KV>, 'ItemsTipsDetailsSkin') {
  protected override dataChanged(): void {
    const { k, v } = this.data;
    const itemData = ItemConfig.getItemData(k);
    if (!itemData) return;
    this.icon.data = { itemData, isBottom: false };
    ColorUtils.setTextColorByQuality(this.labName, itemData.name, itemData.quality);
    this.labCount.text = `X${v}`;
  }
}
