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
 * What one piece of each item is worth in gold. Shop prices, offers, discounts and rewards derive from this table: change
 * a value here, and all of them follow.
 */
const WORTH: Record<number, number> = {
  // Currencies. An amount of coins or experience per gold is easier to read than its inverse.
  ...{ 1: 1, 2: 1 / 4000, 3: 1 / 2000, 4: 1 / 6250, 5: 0.9, 6: 6, 7: 5, 8: 0.5, 9: 0.1, 10: 2, 11: 1, 14: 0.2, 16: 2 },
  ...{ 17: 0.9, 21: 1.5, 22: 1, 23: 0.8, 24: 1, 28: 1, 30: 30, 38: 2, 39: 0.5, 40: 0.5, 44: 50, 45: 30, 46: 1, 54: 1 },
  // Points that only count something.
  ...{ 12: 0, 19: 0, 20: 0 },
  ...{ 41: 1 / 500, 42: 1 / 110, 43: 1 / 60 },
  // Tokens, cards and supplies.
  ...{ 30101: 25, 30102: 280, 30103: 20, 30104: 200, 30106: 30, 30109: 50, 30110: 20, 30111: 100, 30112: 10 },
  ...{ 30119: 50, 30120: 10, 30121: 20, 30122: 70, 30401: 50, 30402: 50 },
  ...{ 30051: 15, 30052: 15, 30053: 12, 30151: 30, 30152: 60, 30153: 20 },
  // Materials.
  ...{ 30201: 0.8, 30202: 15, 30203: 200, 30204: 30, 30205: 2, 30206: 8, 30207: 40, 30208: 60, 30209: 100 },
  ...{ 30211: 200, 30212: 200, 30213: 200, 30214: 40, 30215: 30, 30216: 15, 30220: 10, 30221: 280 },
  ...{ 30230: 20, 30231: 1, 30232: 60, 30323: 12, 30324: 2, 30325: 15, 30326: 8, 30327: 25 },
  ...Object.fromEntries(Array.from({ length: 16 }, (_, index) => [30_751 + index, 60])),
  ...{ 30331: 5, 30332: 5, 30333: 5, 30334: 5, 30335: 1 },
};

/** Worth of what is told apart by quality (generals: by star), in gold. */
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

/** Worth of the plainest equipment, and by how much each further star raises it. */
const [PLAINEST, STEP] = [3, 1.45];

const sum = (values: number[]): number => values.reduce((all, value) => all + value, 0);
const average = (values: number[]): number => sum(values) / values.length;

/** Average worth of each slot of a drop. */
function slotsOf(drop: number): number[] {
  const row: Record<string, number> = drop_base[drop]!;
  return Array.from({ length: 12 }, (_, index) => index + 1).flatMap(slot => {
    const [id, count] = [row[`id${slot}`]!, row[`num${slot}`]!];
    if (!id) return [];
    if (!row[`isg${slot}`]) return [worthOf(id) * count];
    const members = Object.values(drop_group).filter(({ gid }) => gid === id);
    return [average(members.map(member => worthOf(member.id) * member.num)) * count];
  });
}

const [CHOICE, SHARDS, DROP, FIXED, BY_COUNTRY] = [2, 1, 3, 4, 5];
const [ONE, ALL] = [0, 1];

/** A box is worth what it holds, a shard its part of the general. */
function worthInside({ effecttype, param, dropid, roll }: Record<string, any>): number | undefined {
  if (effecttype === FIXED) return worthOfAll(param);
  if (effecttype === CHOICE || effecttype === BY_COUNTRY)
    return Math.max(...pairs(param.replaceAll(/(^|\|)\d+,/g, ';')).map(({ k, v }) => (k ? worthOf(k) * v : 0)));
  if (effecttype === SHARDS) return sum(slotsOf(dropid)) / param;
  if (effecttype !== DROP) return undefined;
  const slots = slotsOf(dropid);
  return roll === ALL ? sum(slots) : average(slots) * (roll === ONE ? 1 : Number(param));
}

function find(id: number): number | undefined {
  if (id in WORTH) return WORTH[id];
  const equip = equip_base[id];
  if (equip) return PLAINEST * STEP ** ((equip.quality - 1) * 3 + equip.star - 1);
  const kind = KINDS.find(([rows]) => id in rows);
  if (kind) return kind[1][kind[0][id]!.quality];
  const item = (item_base as Record<number, object>)[id];
  return item && worthInside(item);
}

/** Returns what one piece of an item is worth in gold. Throws if nothing says it: such an item must not be sold or given. */
export function worthOf(id: number): number {
  const worth = find(id);
  if (worth === undefined) throw new Error(`item ${id} has no worth in resource/config/_worth.ts`);
  return worth;
}

/** Returns the worth of items such as "30101:5;2:50000" in gold. */
export const worthOfAll = (items: string | readonly KV[]): number =>
  sum((typeof items === 'string' ? pairs(items) : items).map(({ k, v }) => worthOf(k) * v));

/** Returns what items would cost in money. A yuan brings ten gold. */
export const moneyOf = (items: string | readonly KV[]): number => Math.max(1, Math.round(worthOfAll(items) / 10));

/** Returns a price for items: their worth in a currency, at so many tenths of it, with two leading digits. */
export const priceOf = (items: string | readonly KV[], tenths = 10, currency = GOLD): number =>
  rounded(Math.max(1, Math.round((worthOfAll(items) * tenths) / 10 / worthOf(currency))));

/** Returns the prices of one token and of ten together, which are 4 % cheaper. */
export function tokenPrices(token: number, currency = GOLD): string {
  const one = worthOf(token) / worthOf(currency);
  const ten = Math.floor(Math.round(one * 9.6) / 10) * 10;
  return `${currency}:${Math.round(one)};${currency}:${ten}`;
}
