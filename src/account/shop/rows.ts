import { limitText } from '../../common/items/limits';
import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ItemRenderer } from '../../engine';
import { ItemConfig, icons, Row, StringUtils, UIUtils, withSkin } from '../../ui';
import { RULES } from './rules';
import type { GoodsRow } from './ShopConfig';

const SALE = 'sd_fonts_sale_png';

export interface ShopTab {
  id: number;
  name: string;
  lock: boolean;
  red: boolean;
}

export class ShopTabItemRenderer extends withSkin(ItemRenderer<ShopTab>, 'ShopTabItemSkin') {
  protected override dataChanged(): void {
    const { name, lock, red } = this.data;
    this.labName.text = name;
    this.imgLock.visible = lock;
    this.imgRed.visible = red;
  }
}

/** Goods of a shop, for its window and for the details of an item. */
export interface ShopGoodsEntry {
  /** Id of the shop. */
  id: number;
  data: GoodsRow;
  refreshtype: number;
  /** Whether it is sold out. */
  buy: boolean;
}

/** Cell of an item. `shouwan`: sold out, `xiangou`: limit, `jiaobiao` and `zhekou`: badge and its text. */
export class ShopItemRenderer extends withSkin(Row<ShopGoodsEntry>, 'ShopItemSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.shouwan.text = App.tr(1110);
    UIUtils.setBtnEffect(this.item);
  }

  protected override draw(entry: ShopGoodsEntry): void {
    const { id: shop, data: goods, buy } = entry;
    const [icon] = icons(goods.commodity, { isBottom: false, popItemTips: false, scale: 0.85 });
    if (icon) this.itemicon.data = icon;
    this.labName.text = icon?.itemData.name ?? '';
    this.#drawLimit(entry);
    this.#drawPrice(goods);
    this.costGrp.visible = !buy;
    this.shouwan.visible = buy;
    UIUtils.setGrayFilter(this.btnbg, buy);
    this.#drawBadge(shop, goods);
    const lock = RULES[shop]?.lock?.(goods);
    this.grpMask.visible = lock !== undefined;
    this.lbMask.textFlow = App.tr3(lock ?? '');
    this.scope.tap(this.item, this.#openDetails, this);
  }

  #drawLimit({ id: shop, data: { id, limit, refresh }, refreshtype, buy }: ShopGoodsEntry): void {
    this.xiangoubox.visible = limit !== -1;
    const bought = Math.min(limit, App.UserData.shop.bought(shop, id));
    this.xiangou.textFlow = App.tr2(limitText(refreshtype, refresh, buy), bought, limit);
  }

  #drawPrice({ price }: GoodsRow): void {
    const [cost] = pairs(price);
    this.costicon.source = cost ? ItemConfig.getItemIcon(cost.k) : '';
    this.costlable.text = cost ? StringUtils.getResourcesStr(cost.v) : '';
  }

  #drawBadge(shop: number, goods: GoodsRow): void {
    const badge = RULES[shop]?.badge?.(goods);
    const onSale = goods.discount > 0 || goods.tips === 1;
    this.jiaobiao.visible = Boolean(badge) || onSale;
    this.jiaobiao.source = badge ?? SALE;
    const badgeText = goods.tips === 1 ? App.tr(4530) : goods.discount > 0 ? App.tr(1178, goods.discount) : '';
    this.zhekou.text = badge ? '' : badgeText;
  }

  #openDetails(): void {
    App.ViewMgr.close(ITEM_WINDOW);
    App.ViewMgr.open(ITEM_WINDOW, ItemMode.BUY, this.data);
  }
}
