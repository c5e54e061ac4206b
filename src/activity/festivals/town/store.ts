import { type GoodsRow, ShopConfig } from '../../../account/shop/ShopConfig';
import { ShopEvent } from '../../../account/shop/ShopEvent';
import { ShopProxy } from '../../../account/shop/ShopProxy';
import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { pairs } from '../../../core/kv';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { by, ItemConfig, listIn, Row, StringUtils, UIUtils, withSkin } from '../../../ui';
import { TwoPricesView } from '../../framework/TwoPricesView';
import { glory } from './activity';

const SHOP = 211;
const BUY = 48110;
const GRID = { requestedColumnCount: 3, horizontalGap: 13, verticalGap: 8 };

const shop = () => App.UserData.shop;

/** Returns the goods for builders. Sold out ones come last, and those that are missing in the tables are left out. */
const goods = (): GoodsRow[] =>
  (shop().getShopDataMsg(SHOP)?.gs ?? [])
    .flatMap(id => ShopConfig.getOtherMsg(SHOP, id) ?? [])
    .sort(by(row => Number(shop().soldOut(SHOP, row))));

export class NationalGloryStoreView extends withSkin(BaseUiView, 'NationalGloryStoreSkin') {
  override open(): void {
    super.open();
    const list = listIn<GoodsRow>(this.scope, this.list, { row: NationalGloryStoreRenderer, grid: GRID });
    const draw = () => {
      list.refreshList(goods());
      for (const [index, { icon, count }] of [
        { icon: this.costIcon1, count: this.num1 },
        { icon: this.costIcon2, count: this.num2 },
      ].entries()) {
        // The parameters of the activity are the currencies of the store.
        const id = glory.params[index];
        icon.source = ItemConfig.getItemIcon(id);
        count.text = StringUtils.getResourcesStr(ItemConfig.getItemCount(id ?? 0));
      }
    };
    for (const [index, icon] of [this.costIcon1, this.costIcon2].entries())
      this.scope.tap(icon, () =>
        App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, ItemConfig.getItemData(glory.params[index])),
      );
    this.scope.on([ShopEvent.SHOP_SHUAXIN, CommEvent.DAOJU_GX], draw);
    follow(this.scope, glory, { draw });
  }
}

export class NationalGloryStoreRenderer extends withSkin(Row<GoodsRow>, 'NationalGloryStoreRendererSkin') {
  protected override draw(row: GoodsRow): void {
    const { id, commodity, price, limit } = row;
    const soldOut = shop().soldOut(SHOP, row);
    this.itemicon.show(pairs(commodity)[0], { popItemTips: false });
    // `xiangou`: limit, `yishouwan`: sold out.
    this.xiangou.textFlow = App.tr2(soldOut ? 17639 : 17638, shop().bought(SHOP, id), limit);
    this.yishouwan.visible = soldOut;
    this.yishouwan.text = App.tr(1110);
    UIUtils.setGrayFilter(this.im, soldOut);
    for (const [index, label] of [this.cost1, this.cost2].entries()) {
      const { k: costid = 0, v: costNum = 0 } = pairs(price)[index] ?? {};
      label.data = { costid, costNum };
      label.visible = !soldOut;
    }
    this.scope.tap(this, () => App.ViewMgr.open(BUY, row));
  }
}

export class NationalGloryBuyView extends TwoPricesView {
  override open(row: GoodsRow & { num?: number }): void {
    super.open();
    const { id, commodity, price, limit, num } = row;
    this.sell({
      item: pairs(commodity)[0]!,
      price: pairs(price),
      limit,
      bought: () => shop().bought(SHOP, id),
      changed: ShopEvent.SHOP_SHUAXIN,
      start: num,
      refreshtype: ShopConfig.getbaseMsg(SHOP)?.refreshtype,
      buy: count => void ShopProxy.inst().buy(SHOP, id, count),
    });
  }
}
