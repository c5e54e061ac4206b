import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { SHOP_JUMPS } from './jumps';
import { ShopConfig } from './ShopConfig';
import { ShopCtrl } from './ShopCtrl';
import { ShopEvent } from './ShopEvent';
import { ShopModel } from './ShopModel';
import { ShopProxy } from './ShopProxy';

const { SHOP_SHUAXIN, SHOP_REDUPDATE, SHOP_CHANGERED } = ShopEvent;

/** Shops whose red dots also appear on buttons of other views that lead to the shop. */
const SHOPS_WITH_RED_DOTS = [103, 106, 202, 203, 204, 211];
const shopReds = SHOPS_WITH_RED_DOTS.map(id => [
  `shop${id}`,
  { on: [SHOP_CHANGERED], test: () => App.UserData.shop.isRed(id) },
]);

const jumps = Object.keys(SHOP_JUMPS).map(id => [id, { run: () => App.CtrlMgr.getCtrl(10022)?.openShop(Number(id)) }]);

export default defineModule({
  configs: { ShopConfig },
  ctrls: { 10022: ShopCtrl },
  models: { shop: ShopModel },
  loginRequests: { 2850: () => ShopProxy.inst().shopReq() },
  emitAfterLogin: [SHOP_SHUAXIN, SHOP_CHANGERED],
  trades: {
    buyGoods: (shop, goods, count) => void ShopProxy.inst().buy(shop, goods, count),
    goodsBought: (shop, goods) => App.UserData.shop.bought(shop, goods),
    goodsChanged: SHOP_SHUAXIN,
  },
  reds: {
    12: { on: [SHOP_CHANGERED], test: () => App.UserData.shop.red },
    29: { on: [SHOP_REDUPDATE, SHOP_CHANGERED], test: () => App.UserData.shop.redPoint },
    ...Object.fromEntries(shopReds),
  },
  jumps: Object.fromEntries(jumps),
});
