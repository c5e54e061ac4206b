import type { Answers, Player } from '../../../sandbox/answers';
import { everyDay, now } from '../../../sandbox/life';
import { grant, itemChangeListeners, multiply, pairs, pickRandom, take } from '../../../sandbox/player';
import { CONDITION_NOT_MET, NOT_ENOUGH } from '../../../sandbox/refusals';
import { vip_base } from '../vip/tables';
import * as tables from './tables';

type Row = Record<string, any>;
/** Shops in which other modules sell goods too. */
const sharedShops: Record<number, Record<string, Row>> = {};
const goodsOf = (shop: number): Record<string, Row> =>
  sharedShops[shop] ?? (tables as Record<string, any>)[`shop_${shop}`] ?? {};

export function sellsIn(shop: number, goods: Record<string, Row>): void {
  sharedShops[shop] = { ...goodsOf(shop), ...goods };
}

/** How many goods a market offers at a time, and the time until the next free refresh. */
const MARKET_SIZE = 9;
const REFRESH_S = 7200;

interface Shop {
  id: number;
  /** Goods on sale in a market. All other shops sell all of their goods. */
  gs?: number[];
  /** How many of each item were bought, and the numbers of paid and of available free refreshes. */
  bn: Record<number, number>;
  rn: number;
  fn: number;
  red: number;
  /** Time of the next free refresh. */
  until: number;
}

const isMarket = (id: number): boolean => Boolean((tables.shop_base[id] as Row)['refreshfree']);
/** Shops whose views show only the goods that the reply lists. */
const LISTED = [211, 212];
const maxFreeRefreshes = (id: number): number => Number.parseInt((tables.shop_base[id] as Row)['refreshfree'], 10);

/** Returns the ids of the goods that the player has unlocked, in the order of the table. */
const unlockedGoods = (shop: number, { record: { l } }: Player): number[] =>
  Object.values(goodsOf(shop)).flatMap(({ id, unlock }): number[] => (l >= unlock ? [id] : []));

itemChangeListeners.push((player, _, isNewLevel) => {
  if (isNewLevel) player.push(2853, { us: LISTED.map(id => ({ id, gs: unlockedGoods(id, player) })) });
});

/** Returns a random selection of the unlocked goods. */
function randomGoods(id: number, player: Player): number[] {
  const all = unlockedGoods(id, player);
  while (all.length > MARKET_SIZE) all.splice(all.indexOf(pickRandom(all)), 1);
  return all;
}

const newShop = (id: number, player: Player): Shop => ({
  id,
  gs: isMarket(id) ? randomGoods(id, player) : undefined,
  bn: {},
  rn: 0,
  fn: isMarket(id) ? 2 : 0,
  red: Number(id === 201 || id === 202),
  until: now() + REFRESH_S * 1000,
});

function shopsOf(player: Player): Shop[] {
  player.state['shops'] ??= Object.values(tables.shop_base).map(({ id }) => newShop(id, player));
  return player.state['shops'];
}

export const shopOf = (player: Player, id: number): Shop => shopsOf(player).find(shop => shop.id === id)!;

/** Adds the free refreshes that are due, including those from the time when the player was away. */
function addDueRefreshes(shop: Shop): void {
  // Clients count in whole seconds, so their request may arrive up to a second too early.
  const due = Math.floor((now() + 1000 - shop.until) / (REFRESH_S * 1000)) + 1;
  if (due <= 0 || !isMarket(shop.id)) return;
  shop.fn = Math.min(maxFreeRefreshes(shop.id), shop.fn + due);
  shop.until += due * REFRESH_S * 1000;
}

function toReply(state: Shop, player: Player) {
  addDueRefreshes(state);
  const { until, ...shop } = state;
  const cd = isMarket(shop.id) ? Math.max(0, Math.ceil((until - now()) / 1000)) : undefined;
  return { ...shop, gs: LISTED.includes(shop.id) ? unlockedGoods(shop.id, player) : shop.gs, cd };
}

/** Counts goods that were bought outside the shop's own window. */
export function noteBought(player: Player, id: number, goods: number, count: number): void {
  const shop = shopOf(player, id);
  shop.bn = { ...shop.bn, [goods]: (shop.bn[goods] ?? 0) + count };
  player.push(2853, { us: [{ id, bn: shop.bn }] });
}

/** Shops by the id of their activity. */
const SHOP_OF_ACTIVITY: Record<number, number> = { 10034: 104, 10059: 105, 10068: 107, 10089: 212, 10120: 304 };

/** Restocks the shop of an activity that starts again, if it has one. */
export function restock(player: Player, activity: number): void {
  const id = SHOP_OF_ACTIVITY[activity];
  if (!id) return;
  shopOf(player, id).bn = {};
  player.push(2853, { us: [{ id, bn: {} }] });
}

/** Shops whose sold-out goods return on Mondays, or never: values of `refreshtype`. */
const [WEEKLY, NEVER] = [2, 1];
const MONDAY = 1;

/** Whether sold-out goods return at the beginning of this day. */
function restocksToday(id: number): boolean {
  const { refreshtype } = tables.shop_base[id]!;
  return refreshtype !== NEVER && (refreshtype !== WEEKLY || new Date(now()).getDay() === MONDAY);
}

/** Resets the numbers of purchases of the shops that restock today. */
everyDay(player => {
  for (const shop of shopsOf(player)) if (restocksToday(shop.id)) Object.assign(shop, { bn: {}, rn: 0 });
  player.push(2853, { us: shopsOf(player).map(({ id, bn, rn }) => ({ id, bn, rn })) });
});

export const answers: Answers = {
  2850: (_, player) => ({ sl: shopsOf(player).map(shop => toReply(shop, player)) }),
  2851: ({ shopId, gid, num }, player) => {
    const shop = shopOf(player, shopId);
    const goods = goodsOf(shopId)[gid];
    const bought = (shop.bn[gid] ?? 0) + num;
    const offered = goods && (!shop.gs || shop.gs.includes(gid));
    if (!offered || !(num > 0) || (goods['limit'] !== -1 && bought > goods['limit'])) return CONDITION_NOT_MET;
    if (!take(player, multiply(pairs(goods['price']), num))) return NOT_ENOUGH;
    shop.bn = { ...shop.bn, [gid]: bought };
    return { id: shopId, tid: gid, n: bought, ob: grant(player, multiply(pairs(goods['commodity']), num)) };
  },
  2852: ({ shopId }, player) => {
    const shop = shopOf(player, shopId);
    const { cost, refreshtimes } = tables.shop_base[shopId] as Row;
    const vipLevel = player.state['vip']?.vip;
    const extra = pairs(String(vip_base[vipLevel]?.shop ?? '')).find(({ k }) => k === shopId)?.v ?? 0;
    if (shop.fn > 0) shop.fn--;
    else if (refreshtimes !== -1 && shop.rn >= refreshtimes + extra) return CONDITION_NOT_MET;
    else if (!take(player, pairs(cost))) return NOT_ENOUGH;
    else shop.rn++;
    Object.assign(shop, { gs: randomGoods(shopId, player), bn: {} });
    return toReply(shop, player);
  },
  2854: ({ shopId }, player) => {
    const { id, cd, fn } = toReply(shopOf(player, shopId), player);
    return { id, cd, fn };
  },
  2855: ({ shopId }, player) => {
    shopOf(player, shopId).red = 0;
    return { sRed: { [shopId]: 0 } };
  },
};

export const viewArgs = { 41300: '1, 201' };
