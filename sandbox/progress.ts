import { dragon_base } from '../resource/config/dragon';
import { hero_base } from '../resource/config/hero';
import { DAY_MS } from '../src/engine/time';
import type { Player, SandboxModule } from './answers';
import { roster } from './hero/roster';
import { now } from './life';
import { itemChangeListeners, owned, type Pairs } from './player';

/**
 * Types of goals, in tasks, missions and events alike. Actions are counted as they happen; the progress of all other
 * types is calculated.
 */
export const GOAL = {
  LOGIN: 1,
  /** Claiming the campaign's rewards over time. */
  CARRIAGE: 2,
  DRAW: 3,
  /** Raising the level of a general. */
  LEVEL: 4,
  STAGE: 5,
  MARKET: 6,
  SHOP: 7,
  EXCHANGE: 8,
  MERGE: 9,
  DONATION: 10,
  ARENA: 13,
  DUNGEON: 14,
  /** Sending generals on a commission. */
  ERRAND: 15,
  SPENDING: 16,
  GIFT: 17,
  /** Giving supplies to a member of the legion. */
  HELP: 37,
  /** Quick campaigns, which bring rewards without a fight. */
  QUICK_CAMPAIGN: 39,
  /** Raising the stars or the rank of a general. */
  STAR: 51,
  RANK: 52,
  /** Gaining a general with five stars. */
  BEST_FOUND: 53,
  /** The money that was paid, and the number of payments. */
  RECHARGE: 54,
  PAYMENT: 55,
  TOMB: 56,
  NORTH: 57,
  LEGION_FIGHT: 58,
  /** Activity points of the day. */
  POINTS: 20,
  LORD_LEVEL: 21,
  GENERALS: 22,
  /** Cleared stages of the campaign. */
  CLEARED: 23,
  /** Days since the player began. */
  DAYS: 25,
  CHAPTERS: 61,
  THREE_STARS: 63,
  FOUR_STARS: 64,
  FIVE_STARS: 65,
} as const;

/** Returns the number of days since the player began. A returning player began earlier. */
function days(player: Player): number {
  player.state['since'] ??= now() - (player.record.cr ? 0 : 12) * DAY_MS;
  const midnight = (time: number): number => new Date(time).setHours(0, 0, 0, 0);
  return 1 + Math.round((midnight(now()) - midnight(player.state['since'])) / DAY_MS);
}

const highest = (counts: number[]): number => Math.max(0, ...counts);

const clearedStages = ({ state }: Player): number =>
  (state['campaign']?.stage ?? 1) - 1 + Number(state['campaign']?.finished ?? false);

const withStars = (stars: number) => (player: Player) => roster(player).filter(({ sr }) => sr >= stars).length;

/**
 * Functions that return a player's progress, by type of goal. Types that `GOAL` does not name: 18 is joining a legion,
 * 24 combat power, 26 the highest level of a treasure, 28 that of a general, and 29 the most equipment on one general.
 */
export const progressByGoal: Record<number, (player: Player) => number> = {
  [GOAL.POINTS]: ({ holdings }) => holdings.get(20) ?? 0,
  18: ({ state }) => Number(Boolean(state['legion']?.leg)),
  [GOAL.LORD_LEVEL]: ({ record }) => record.l,
  [GOAL.GENERALS]: player => roster(player).length,
  [GOAL.CLEARED]: clearedStages,
  24: ({ record }) => record.s,
  [GOAL.DAYS]: days,
  26: player => highest(owned<{ lv: number }>(player, 'uw').map(({ lv }) => lv)),
  28: player => highest(roster(player).map(({ lv }) => lv)),
  29: player => highest(roster(player).map(({ pe = {} }) => Object.keys(pe).length)),
  [GOAL.CHAPTERS]: player => (dragon_base[clearedStages(player) + 1]?.chapterid ?? Number.POSITIVE_INFINITY) - 1,
  [GOAL.THREE_STARS]: withStars(3),
  [GOAL.FOUR_STARS]: withStars(4),
  [GOAL.FIVE_STARS]: withStars(5),
};

/** Called for each action of the player that counts for a type of goal (`kind`). */
export const actionCounters: ((player: Player, kind: number, times: number) => void)[] = [];

export function recordAction(player: Player, kind: number, times = 1): void {
  for (const count of actionCounters) count(player, kind, times);
}

/** Shops of the market have ids from 300 to 399. */
const isMarket = (shop: number): boolean => Math.floor(shop / 100) === 3;
const totalCount = (goods: Pairs): number => goods.reduce((all, { v }) => all + v, 0);

interface CountedAction {
  kind: number | ((body: any) => number);
  times?: (body: any, reply: any) => number;
}

/** Actions by message type. Each successful reply counts once, unless `times` returns another number. */
const COUNTED_ACTIONS: Record<number, CountedAction> = {
  2011: { kind: GOAL.EXCHANGE },
  2508: { kind: GOAL.LEVEL },
  2509: { kind: GOAL.RANK },
  2519: { kind: GOAL.STAR },
  2601: { kind: GOAL.MERGE, times: ({ num }) => Number(num) },
  2602: { kind: GOAL.MERGE, times: (_, { ob }) => totalCount(ob) },
  2651: { kind: GOAL.DRAW, times: ({ num }) => Math.max(1, num) },
  2801: { kind: GOAL.DUNGEON },
  2802: { kind: GOAL.DUNGEON },
  2851: { kind: ({ shopId }) => (isMarket(shopId) ? GOAL.MARKET : GOAL.SHOP) },
  3051: { kind: GOAL.NORTH },
  3102: { kind: GOAL.TOMB },
  4002: { kind: GOAL.ARENA },
  5201: { kind: GOAL.QUICK_CAMPAIGN },
  5203: { kind: GOAL.STAGE },
  5204: { kind: GOAL.CARRIAGE },
  5370: { kind: GOAL.DONATION },
  5375: { kind: GOAL.HELP },
  5401: { kind: GOAL.LEGION_FIGHT },
  5402: { kind: GOAL.LEGION_FIGHT },
  5504: { kind: GOAL.ERRAND },
};

export const afterReply: SandboxModule['afterReply'] = Object.fromEntries(
  Object.entries(COUNTED_ACTIONS).map(([message, { kind, times = () => 1 }]) => [
    message,
    (player: Player, body: any, reply: any) =>
      recordAction(player, typeof kind === 'function' ? kind(body) : kind, times(body, reply)),
  ]),
);

/** Item id of gold. */
const GOLD = 1;
const MAX_STARS = 5;

itemChangeListeners.push((player, changed) => {
  const spent = totalCount(changed.filter(({ k, v }) => k === GOLD && v < 0));
  if (spent) recordAction(player, GOAL.SPENDING, -spent);
  const found = totalCount(changed.filter(({ k, v }) => v > 0 && (hero_base[k]?.star ?? 0) >= MAX_STARS));
  if (found) recordAction(player, GOAL.BEST_FOUND, found);
});
