import { App } from '../../../core/App';
import { contributions } from '../../../core/contributions';
import type { EventName } from '../../../core/EventMgr';
import { type Cell, GameData } from '../../../core/GameData';
import { type KV, pairs } from '../../../core/kv';
import type { ItemRow } from '../../../ui';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';

const NONE = '-1';

/** A piece that is crafted from others. */
export interface Recipe extends ItemRow {
  synthetise: Cell;
  forging?: Cell;
  coin: number;
}

/** A type of gear that the workshop merges. */
export interface Craft {
  /** Column of the table that assigns pieces to pages. */
  pageColumn: 'position' | 'country';
  table: 'equip_base' | 'equip_tool';
  /** Returns how many pieces of a type may be consumed. */
  free: (id: number) => number;
  /** Whether the player can craft the recipe now. */
  red: (row: Recipe) => boolean;
  send: (id: number, amount: number) => unknown;
  /** Event after a successful merge. */
  done: EventName<any>;
  /** Delay of the result's flash after the ingredients have started to fly, in ms. */
  burstMs: number;
}

/** Rules for merging tools, the generals' own weapons. The module of the tools provides them. */
export type ToolCraft = Pick<Craft, 'free' | 'red' | 'send' | 'done'>;

declare module '../../../core/contributions' {
  interface Contributions {
    toolCraft?: ToolCraft;
  }
}

export const equipment: Craft = {
  pageColumn: 'position',
  table: 'equip_base',
  free: id => App.UserData.hero.getEquipCount(id),
  red: ({ id }) => App.UserData.hero.canEquipMergeById(id),
  send: (id, amount) => HeroProxy.inst().equipCompose(id, amount),
  done: HeroEvent.EQUIP_MERGE_FIN,
  burstMs: 400,
};

/** Returns the craft of the tools, or `undefined` if their module is missing. */
export function tools(): Craft | undefined {
  const [craft] = contributions.all('toolCraft');
  return craft && { pageColumn: 'country', table: 'equip_tool', burstMs: 600, ...craft };
}

/** Whether anything can be crafted on any page. */
export const anyRed = (craft: Craft | undefined): boolean =>
  [1, 2, 3, 4].some(
    page => craft && recipes(craft.table, craft.pageColumn, page, 'synthetise').some(row => craft.red(row)),
  );

const isRecipe = (text: unknown): boolean => Boolean(text) && String(text) !== NONE;

/** Returns the recipes of a page, sorted by id. */
export const recipes = (
  table: Craft['table'],
  column: Craft['pageColumn'],
  page: number,
  recipe: 'synthetise' | 'forging',
): Recipe[] =>
  Object.values<Recipe>(GameData.config[table] ?? {})
    .filter(row => row[column] === page && isRecipe(row[recipe]))
    .sort((a, b) => a.id - b.id);

/** Maximum amount in one request. */
const MAX_PER_REQUEST = 100;

/** Returns a recipe's ingredient, the owned amount, and how often the recipe can be made: in total, and per request. */
export function supplyFor(row: Recipe, free: Craft['free']): { source: KV; own: number; count: number; most: number } {
  const source = pairs(row.synthetise)[0]!;
  const own = free(source.k);
  const count = Math.floor(own / source.v);
  return { source, own, count, most: Math.min(MAX_PER_REQUEST, count) };
}

/** Calculates results and price of merging all equipment of a position. Merged pieces can be merged again. */
export function mergeAll(place: number, stock: ReadonlyMap<number, number>, coins: number) {
  const left = new Map(stock);
  const made = new Map<number, number>();
  const used = new Map<number, number>();
  const add = (map: Map<number, number>, id: number, count: number) => map.set(id, (map.get(id) ?? 0) + count);
  let coinsLeft = coins;
  for (const row of recipes('equip_base', 'position', place, 'synthetise')) {
    const { k: source, v: need } = pairs(row.synthetise)[0]!;
    const affordable = row.coin > 0 ? Math.floor(coinsLeft / row.coin) : Number.POSITIVE_INFINITY;
    const times = Math.min(Math.floor((left.get(source) ?? 0) / need), affordable);
    if (times <= 0) continue;
    coinsLeft -= times * row.coin;
    add(left, source, -times * need);
    add(left, row.id, times);
    add(made, row.id, times);
    add(used, source, times * need);
  }
  for (const [id, count] of used) {
    const reused = count - (stock.get(id) ?? 0);
    if (reused > 0) add(made, id, -reused);
  }
  const gains: KV[] = [...made].filter(([, v]) => v > 0).map(([k, v]) => ({ k, v }));
  return { gains: gains.sort((a, b) => a.k - b.k), spent: coins - coinsLeft };
}
