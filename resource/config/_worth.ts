import { type KV, pairs } from '../../src/core/kv';
import { book_base } from '../../src/growth/books/tables';
import { equip_tool } from '../../src/growth/heroTools/tables';
import { symbol_base, symbol_fragment } from '../../src/growth/talismans/tables';
import { artifact_base } from '../../src/hero/gear/artifacts/tables';
import { rounded } from './_rows';
import { drop_base, drop_group } from './drop';
import { equip_base } from './equip';
import { heroes } from './heroes';
import { item_base } from './item';
import { soul_base, ware_base, ware_fragment } from './treasure';

const GOLD = 1;

/**
 * Value of each item in gold. Shop prices, offers and discounts are calculated from this table, so a change here
 * changes all of them. Items that only count something, and cannot be spent, have the value 0.
 */
const WORTH: Record<number, number> = {
  1: 1, // 元宝
  2: 1 / 4000, // 铜币
  3: 1 / 2000, // 主公经验
  4: 1 / 6250, // 武将经验
  5: 0.9, // 将魂
  6: 450, // 神器精华
  7: 5, // 国器之心
  8: 0.5, // 军团贡献
  9: 0.1, // 委派令
  10: 2, // 寻宝令
  11: 1, // 战功
  14: 0.2, // 玄铁
  16: 2, // 军粮
  17: 1, // 招贤积分
  19: 0, // 军团经验
  20: 0, // 活跃度
  21: 1.5, // 试炼币
  22: 1, // 声望
  23: 0.8, // 比武币
  24: 1, // 天梯币
  28: 1, // 活动兑换券
  30: 30, // 伤药
  38: 2, // 筑城币
  39: 1, // 青砖
  40: 1, // 良木
  41: 1 / 500, // 稻米
  42: 1 / 110, // 大豆
  43: 1 / 60, // 高粱
  44: 50, // 如意骰
  45: 30, // 普通骰
  46: 1, // 粽子
  54: 1, // 战令经验

  30051: 15, // 堆肥
  30052: 15, // 催熟粉
  30053: 12, // 换种令
  30101: 25, // 招募令
  30102: 280, // 高级招募令
  30103: 20, // 求贤令
  30104: 200, // 改名卡
  30106: 30, // 号角
  30109: 50, // 委托榜文
  30110: 20, // 讨逆令
  30111: 100, // 神秘钥匙
  30112: 10, // 友情信物
  30119: 50, // 征海令
  30120: 10, // 英雄帖
  30121: 20, // 一刻令
  30122: 70, // 半时令
  30151: 30, // 安魂丹
  30152: 60, // 摄魂铃
  30153: 20, // 鬼市帖
  30201: 0.8, // 突破石
  30202: 15, // 高级突破石
  30203: 200, // 觉醒之星
  30204: 30, // 潜能丹
  30205: 2, // 强化石
  30206: 8, // 精炼石
  30207: 40, // 铸魂石
  30208: 60, // 星辰砂
  30209: 100, // 龙鳞
  30211: 200, // 力丹
  30212: 200, // 体丹
  30213: 200, // 智丹
  30214: 40, // 星盘
  30215: 30, // 命格精魄
  30216: 15, // 练兵符
  30220: 10, // 问鼎石
  30221: 280, // 寻访令
  30230: 20, // 空白竹简
  30231: 2, // 青竹片
  30232: 60, // 兵家孤本
  30323: 12, // 图腾石
  30324: 2, // 护身符
  30325: 15, // 虎符
  30326: 8, // 精兵手册
  30327: 25, // 锦绣战袍
  30331: 5, // 魏书残页
  30332: 5, // 蜀书残页
  30333: 5, // 吴书残页
  30334: 5, // 群雄残页
  30335: 1, // 松烟墨
  30401: 50, // 命运钥匙
  30402: 50, // 通行令
  // Pieces of the picture in `src/activity/festivals/jigsaw`.
  ...Object.fromEntries(Array.from({ length: 16 }, (_, index) => [30_751 + index, 60])),
};

/** Values in gold by an item's quality, and those of generals by their stars. */
const KINDS: [rows: Record<number, { quality: number }>, worth: Record<number, number>][] = [
  [Object.fromEntries(heroes.map(({ id, star }) => [id, { quality: star }])), { 3: 40, 4: 400, 5: 1000 }],
  [equip_tool, { 2: 12, 3: 36, 4: 108, 5: 324, 6: 972 }],
  [artifact_base, { 5: 900, 6: 1300 }],
  [book_base, { 2: 10, 3: 30, 4: 90, 5: 270, 6: 800 }],
  [soul_base, { 4: 150, 5: 250, 6: 400, 7: 1200 }],
  [ware_base, { 3: 400, 4: 1000, 5: 3000 }],
  [ware_fragment, { 3: 8, 4: 20, 5: 60 }],
  [symbol_base, { 3: 250, 4: 400, 5: 600 }],
  [symbol_fragment, { 3: 8, 4: 13, 5: 20 }],
];

/** Value of the simplest equipment, and the factor for each further star. */
const [PLAINEST_WORTH, STAR_FACTOR] = [3, 1.45];

const sum = (values: number[]): number => values.reduce((all, value) => all + value, 0);
const average = (values: number[]): number => sum(values) / values.length;

/** Returns the average value of each slot of a drop. */
function slotWorths(drop: number): number[] {
  const row: Record<string, number> = drop_base[drop]!;
  return Array.from({ length: 12 }, (_, index) => index + 1).flatMap(slot => {
    const [id, count] = [row[`id${slot}`]!, row[`num${slot}`]!];
    if (!id) return [];
    if (!row[`isg${slot}`]) return [worthOf(id) * count];
    const members = Object.values(drop_group).filter(({ gid }) => gid === id);
    return [average(members.map(member => worthOf(member.id) * member.num)) * count];
  });
}

/** Values of `effecttype` for items that give others. `param` shards give one general. */
const [CHOICE, SHARDS, DROP, FIXED, BY_COUNTRY] = [2, 1, 3, 4, 5];
/** Values of `roll`: one random slot of the drop, or all. Other values give `param` slots. */
const [ONE_SLOT, ALL_SLOTS] = [0, 1];

/** Returns the value of what an item gives, or `undefined` if it gives nothing. Of a choice, the best one counts. */
function worthInside({ effecttype, param, dropid, roll }: Record<string, any>): number | undefined {
  if (effecttype === FIXED) return worthOfAll(param);
  if (effecttype === CHOICE || effecttype === BY_COUNTRY)
    return Math.max(...pairs(param.replaceAll(/(^|\|)\d+,/g, ';')).map(({ k, v }) => (k ? worthOf(k) * v : 0)));
  if (effecttype === SHARDS) return sum(slotWorths(dropid)) / param;
  if (effecttype !== DROP) return undefined;
  const slots = slotWorths(dropid);
  return roll === ALL_SLOTS ? sum(slots) : average(slots) * (roll === ONE_SLOT ? 1 : Number(param));
}

function findWorth(id: number): number | undefined {
  if (id in WORTH) return WORTH[id];
  const equip = equip_base[id];
  if (equip) return PLAINEST_WORTH * STAR_FACTOR ** ((equip.quality - 1) * 3 + equip.star - 1);
  const kind = KINDS.find(([rows]) => id in rows);
  if (kind) return kind[1][kind[0][id]!.quality];
  const item = (item_base as Record<number, object>)[id];
  return item && worthInside(item);
}

/** Returns the value of an item in gold. Throws if none is defined, because such an item must not be sold or given. */
export function worthOf(id: number): number {
  const worth = findWorth(id);
  if (worth === undefined) throw new Error(`item ${id} has no worth in resource/config/_worth.ts`);
  return worth;
}

/** Returns the value of items such as "30101:5;2:50000" in gold. */
export const worthOfAll = (items: string | readonly KV[]): number =>
  sum((typeof items === 'string' ? pairs(items) : items).map(({ k, v }) => worthOf(k) * v));

/** Returns the value of items in yuan. One yuan equals ten gold. */
export const moneyOf = (items: string | readonly KV[]): number => Math.max(1, Math.round(worthOfAll(items) / 10));

/** Returns the price of items in a currency, rounded to two digits. `tenths` is the share to pay: 7 means 30 % off. */
export const priceOf = (items: string | readonly KV[], tenths = 10, currency = GOLD): number =>
  rounded(Math.max(1, Math.round((worthOfAll(items) * tenths) / 10 / worthOf(currency))));

/** Returns the prices of one token and of ten together, which are 4 % cheaper. */
export function tokenPrices(token: number, currency = GOLD): string {
  const one = worthOf(token) / worthOf(currency);
  const ten = Math.floor(Math.round(one * 9.6) / 10) * 10;
  return `${currency}:${Math.round(one)};${currency}:${ten}`;
}
