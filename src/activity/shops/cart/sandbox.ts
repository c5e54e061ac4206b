import { grant, multiply, pairs, take } from '../../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../../sandbox/refusals';
import { noteBought, shopOf } from '../../../account/shop/sandbox';
import { shop_212 } from '../../../account/shop/tables';
import { serveActivity } from '../../sandbox';

const SHOP = 212;

type Cart = Record<string, number>;

const goodsIn = (cart: Cart) =>
  Object.entries(cart)
    .filter(([, count]) => count > 0)
    .map(([id, count]) => ({ row: shop_212[Number(id)]!, count }));

const priceOf = (cart: Cart): number =>
  goodsIn(cart).reduce((sum, { row, count }) => sum + pairs(row.price)[0]!.v * count, 0);

const statistics = (cart: Cart, disc: number) => ({
  今日折扣: `${disc}折`,
  在售商品: Object.keys(shop_212).length,
  今日热卖: '招募令',
  已选种类: goodsIn(cart).length,
  商品原价: priceOf(cart),
  已省元宝: Math.floor((priceOf(cart) * (10 - disc)) / 10),
});

// `disc` is the price in tenths of the full one, and `tm` the full price of the cart.
const start = () => ({ cart: {}, text: statistics({}, 8), disc: 8, tm: 0, red: 1 });

export const answers = serveActivity(10_089, start, {
  2262({ cart, disc }, { gid, num }, player) {
    const row = shop_212[gid];
    // `bn` counts the purchases.
    const left = row ? row.limit - (shopOf(player, SHOP).bn[gid] ?? 0) : 0;
    if (!(num >= 0 && num <= left)) return CONDITION_NOT_MET;
    const next = { ...cart, [gid]: num };
    return { cart: next, tm: priceOf(next), text: statistics(next, disc) };
  },
  2263: () => ({ red: 0 }),
  2264({ cart, disc, tm }, _, player) {
    const bought = goodsIn(cart);
    if (!bought.length) return CONDITION_NOT_MET;
    if (!take(player, [{ k: pairs(bought[0]!.row.price)[0]!.k, v: Math.ceil((tm * disc) / 10) }])) return NOT_ENOUGH;
    for (const { row, count } of bought) noteBought(player, SHOP, row.id, count);
    const ob = bought.flatMap(({ row, count }) => multiply(pairs(row.commodity), count));
    return { cart: {}, tm: 0, text: statistics({}, disc), ob: grant(player, ob) };
  },
});

export const viewArgs = { 48602: 'GameData.config.shop_212[1001]' };
