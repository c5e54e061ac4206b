import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, isFirstLoginToday, rewardClaim } from '../../../common/activity/define';
import { showGained } from '../../../common/gains';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { anyReached } from '../../framework/tasks';

interface Kitchen {
  /** Ingredients of the first and the second kind. */
  f: number[];
  s: number[];
  /** Price of each ingredient. */
  c: Record<string, KV[]>;
  /** Pictures and names, in the form "id:name;id:name". */
  ic: string;
  n: string;
  /** Rewards by the number of dumplings made. */
  r: Record<string, KV>;
}

const INITIAL_DATA = {
  /** Number of dumplings made, and the claimed rewards. */
  mn: 0,
  ag: [] as number[],
  temp: { f: [], s: [], c: {}, ic: '', n: '', r: {} } as Kitchen,
};

/** Festival food, made from one ingredient of each kind. */
export const zongziMake = new Activity({
  id: ActivityIds.ZongziMake,
  field: 'zongziMake',
  ctrl: 10088,
  jumps: { 4901: [] },
  event: event('ZONGZIMAKE_ACTDATA_UPDATE'),
  data: INITIAL_DATA,
  redUntilSeen: isFirstLoginToday,
  red: ({ temp, mn, ag }) => anyReached(temp.r, mn, ag),
  requests: {
    zongziMakeGetRewardReq: rewardClaim(2202, 'target'),
    zongziMakeMakeReq: {
      type: 2201,
      body: (t1: number, t2: number, num: number) => ({ t1, t2, num }),
      gains: false,
      then: showGained,
    },
  },
});

/** Returns the price of both ingredients together, by item. */
export function costOf({ temp }: DataOf<typeof INITIAL_DATA>, ingredients: readonly number[]): KV[] {
  const sums: Record<number, number> = {};
  for (const { k, v } of ingredients.flatMap(id => temp.c[id] ?? [])) sums[k] = (sums[k] ?? 0) + v;
  return Object.entries(sums).map(([k, v]) => ({ k: Number(k), v }));
}
