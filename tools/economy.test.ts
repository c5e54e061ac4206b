import { beforeAll, expect, test } from 'vitest';
import { tokenPrices, worthOf, worthOfAll } from '../resource/config/_worth';
import { levelOf, type SystemName } from '../resource/config/unlock';
import { createPlayer } from '../sandbox/answers';
import { soldFrom } from '../src/account/shop/tables';
import { WORTH_FACTOR } from '../src/common/plan/PlanView';
import type { Tables } from '../src/core/GameData';
import { itemsByNumber, type KV, pairs } from '../src/core/kv';
import { sandbox, tables } from '../testing/play';

type Row = Record<string, any>;

/** Item id of gold. */
const GOLD = 1;

/** Rows of all tables, and all data of the mock activities, by paths such as "10038.vo.1". */
const records = new Map<string, Row>();
/** Data of all mock activities. */
let activities: Row[];
/** Products that are sold for money, with their name and price in yuan. */
let products: Record<string, { n: string; p: number }>;

function collect(path: string, value: unknown): void {
  if (!value || typeof value !== 'object') return;
  if (!Array.isArray(value)) records.set(path, value);
  for (const [key, part] of Object.entries(value)) collect(`${path}.${key}`, part);
}

beforeAll(() => {
  for (const [name, rows] of Object.entries(tables())) collect(name, rows);
  const player = createPlayer(10_001, sandbox.startingItems);
  const ask = (type: number): any => sandbox.answers[type]!({}, player);
  // Activities, VIP levels and products.
  activities = ask(2101).list;
  for (const activity of activities) collect(String(activity.id), activity);
  collect('vip', ask(2950));
  products = ask(2092).rs;
});

const isPair = (value: any): value is KV => typeof value?.k === 'number' && typeof value.v === 'number';

/** Returns the items of a field in any format. */
function itemsOf(value: unknown): KV[] | undefined {
  if (isPair(value)) return [value];
  if (Array.isArray(value)) return value.length && value.every(isPair) ? value : undefined;
  return typeof value === 'string' && /^\d+:\d+(;\d+:\d+)*$/.test(value) ? pairs(value) : undefined;
}

/** Returns the value of the first of these fields that contains items. */
function worthIn(record: Row, ...fields: string[]): number | undefined {
  const items = fields.map(field => itemsOf(record[field])).find(Boolean);
  return items && worthOfAll(items);
}
/** Fields with the items that a record sells or gives. */
const GOODS_FIELDS = ['commodity', 'reward', 're', 'rw', 'item', 'stage'];
const goodsIn = (record: Row) => worthIn(record, ...GOODS_FIELDS);

/** Tolerance as a share, because prices are rounded to two digits. */
const ROUNDING = 0.06;
/** Whether a price does not match. It may also be rounded to a whole unit of its currency, worth `unitWorth`. */
const differs = (price: number, worth: number, unitWorth = 1): boolean =>
  Math.abs(price - worth) > worth * ROUNDING + unitWorth;

test('prices in shops and offers match the value of the items, and discounts are real', () => {
  const wrong = [...records].flatMap(([path, record]) => {
    const [goods, price] = [goodsIn(record), worthIn(record, 'price', 'disPrice', 'disPr', 'dp', 'pr')];
    if (!goods || price === undefined) return [];
    const fullPrice = worthIn(record, 'costPrice', 'orgPrice', 'orgPr', 'op');
    // The price in tenths of the value. Shops without a discount sell at the full value.
    const tenths = record['discount'] > 0 ? record['discount'] : /shop/.test(path) ? 10 : undefined;
    const currency = itemsOf(record['price'])?.[0]?.k ?? GOLD;
    const isRight =
      price <= goods * (1 + ROUNDING) &&
      !(fullPrice && differs(fullPrice, goods)) &&
      !(tenths && differs(price, (goods * tenths) / 10, worthOf(currency)));
    return isRight ? [] : [`${path}: goods worth ${goods} for ${price}, full price ${fullPrice}, discount ${tenths}`];
  });
  expect(wrong).toEqual([]);
});

/** Tables of gear, and the system in which players use it. */
const GEAR: [table: keyof Tables, system: SystemName][] = [
  ['soul_base', '战魂'],
  ['ware_base', '国器阁'],
  ['ware_fragment', '国器阁'],
  ['book_base', '战书'],
  ['symbol_base', '战符'],
  ['symbol_fragment', '战符'],
];

/** Matches fields with a price, or with a product that is sold for money. */
const PRICE = /^(pid|pr|dp|disPr|cost1?|(dis|cur)?price)$/i;

test('no activity offers gear, or sells materials, before players can use them', () => {
  const all = tables();
  const usedFrom = Object.fromEntries(
    GEAR.flatMap(([table, system]) => Object.keys(all[table]!).map(id => [id, levelOf(system)])),
  );
  /** Returns the ids of items in this data that a player of this level gets, but cannot use yet. */
  const uselessIn = (data: unknown, level: number, isSold = false): string[] => {
    if (!data || typeof data !== 'object')
      // Contents for several levels look like "1-59,1:60|60-999,1:80".
      return String(data)
        .split('|')
        .flatMap(part => {
          const from = Math.max(level, Number(/^(\d+)-/.exec(part)?.[1] ?? 1));
          const ids = part.match(/\b\d{5}\b/g) ?? [];
          return ids.filter(id => usedFrom[id]! > level || (isSold && soldFrom(id) > from));
        });
    // Some offers appear later than their activity, at a level or after a chapter.
    const { trigger = 1, level: from = trigger, lv = from, needLv = lv } = data as Row;
    const isSale = Object.keys(data).some(field => PRICE.test(field));
    return Object.entries(data).flatMap(([field, part]) =>
      uselessIn(part, Math.max(level, needLv), isSold || (isSale && GOODS_FIELDS.includes(field))),
    );
  };
  const wrong = activities.flatMap(activity => {
    const { name, unlocklv } = all.activity_base![activity['id'] * 100 + 1]!;
    const entrance = Object.values(all.activity_entrance!).find(row =>
      `;${row['activity']};`.includes(`;${activity['id']};`),
    );
    const useless = uselessIn(activity, Math.max(unlocklv, entrance!['unlocklv']));
    return useless.length ? [`${name}: ${useless}`] : [];
  });
  expect(wrong).toEqual([]);
});

test('products for money are worth one to ten times their price, and plans as much as they promise', () => {
  const VALUE_OF_ONE_YUAN = 10;
  /** A special offer that each player can buy once. */
  const ONE_TIME_OFFER = '一元名将';
  const wrong = [...records].flatMap(([path, record]) => {
    const [goods, product] = [goodsIn(record), products[record['pid']]];
    if (!goods || !product || product.n === ONE_TIME_OFFER) return [];
    // Plans give the items in `show` at once, and the others for progress.
    const isPlan = 'show' in record && 'preview' in record;
    const times = (goods + (isPlan ? worthOfAll(record['show']) : 0)) / (product.p * VALUE_OF_ONE_YUAN);
    const [least, most] = isPlan ? [WORTH_FACTOR, WORTH_FACTOR + 2] : [1, 10];
    return times >= least && times <= most ? [] : [`${path} ${product.n}: ${times.toFixed(1)} times its price`];
  });
  expect(wrong).toEqual([]);
});

test('tokens have the same price in every draw', () => {
  // `expend` is the token that a draw costs, and `cost1` the price of tokens.
  const wrong = [...records].filter(([, { cost1, expend }]) => {
    const price = Array.isArray(cost1) ? cost1.map(({ k, v }: KV) => `${k}:${v}`).join(';') : cost1;
    return price && price !== tokenPrices(Number(expend));
  });
  expect(wrong.map(([path]) => path)).toEqual([]);
});

/** Matches lists of prizes such as "1-1,1:100|2-3,1:50". */
const RANKED = /^1(-1)?,.+\|\d+-\d+,/;
const lastPlaceOf = ({ rank, endrk }: Row): number => Number(endrk ?? String(rank).split(/[-,]/).at(-1));

test('better places give better rewards', () => {
  const lists = [...records].flatMap(([path, record]) => {
    const fields = Object.entries(record).filter(([, value]) => typeof value === 'string' && RANKED.test(value));
    const textRankings = fields.map(([field, value]): [string, number[]] => [
      `${path}.${field}`,
      itemsByNumber(value).map(([, items]) => worthOfAll(items)),
    ]);
    const rows = Object.values(record).filter(row => row?.rank ?? row?.endrk);
    const isRanked = rows.length > 2 && rows.every((row, at) => !at || lastPlaceOf(row) > lastPlaceOf(rows[at - 1]));
    const worth = rows.map(row => worthIn(row, 'items', 'reward', 'award') ?? 0);
    return isRanked ? [...textRankings, [path, worth] as [string, number[]]] : textRankings;
  });
  expect(lists.length).toBeGreaterThan(20);
  expect(lists.filter(([, worth]) => worth.some((value, at) => at && value > worth[at - 1]!))).toEqual([]);
});

/** Jump to the payment window. */
const PAYMENTS = 1000;

test('only tasks about payments lead to the payment window', () => {
  const wrong = [...records].filter(([, { linked, desc, get, price }]) => {
    // An offer has a price, and the link of the task that unlocks it.
    const isTask = desc && !price;
    return isTask && Number.parseInt(linked, 10) === PAYMENTS && !`${desc} ${get}`.includes('充');
  });
  expect(wrong.map(([path, { desc }]) => `${path}: ${desc}`)).toEqual([]);
});

/** Matches columns and settings of tables that name spent items. */
const SPENT =
  /price|cost|expend|consume|spend|material|pellet|forging|upitem|refreshProp|fertilizer|battleId|horn|card|nameChange|potentialItem|pointid|challengeItem|fragment|frequency|^item$/i;
/** Tables in which the column "item" contains the goods instead of the price. */
const GOODS = /shop|support/;

test('every item in the bag can be used, opened or spent', () => {
  const spent = new Set(
    [...records].flatMap(([path, record]) =>
      Object.entries(record).flatMap(([column, value]) => {
        const name = column === 'value' ? path.split('.').at(-1)! : column;
        // Paths of mock activities begin with an id.
        const counts = SPENT.test(name) && !/^\d/.test(path) && !(name === 'item' && GOODS.test(path));
        return counts && typeof value !== 'object' ? (String(value).match(/\d{5}/g) ?? []) : [];
      }),
    ),
  );
  const useless = Object.values(tables().item_base!).filter(
    ({ id, effecttype }) => !effecttype && !spent.has(String(id)),
  );
  expect(useless.map(({ id, name }) => `${id} ${name}`)).toEqual([]);
});
