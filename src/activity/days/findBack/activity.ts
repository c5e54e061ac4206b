import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { replace } from '../../../core/merge';
import { idle } from '../../../idle/IdleModel';

/** All missed rewards of one kind, and the number of unused tries that they come from. */
export interface Lost {
  p: KV[];
  n: number;
}

type Days = Record<string, Record<string, Lost>>;

/** Kinds that are free for everyone, and free with the privilege. Each is followed by its paid kind. */
const [FREE, FREE_WITH_PRIVILEGE] = [1, 3];

/** Merge rule for changed numbers of tries. Kinds that were never offered are ignored. */
function withCounts(days: Days = {}, counts: Record<string, Record<string, number>>): Days {
  const changed = structuredClone(days);
  for (const [day, kinds] of Object.entries(counts))
    for (const [kind, n] of Object.entries(kinds)) {
      const lost = changed[day]?.[kind];
      if (lost) lost.n = n;
    }
  return changed;
}

const INITIAL_DATA = {
  /** Value of one piece of each item, and the price of recovering the rewards of one try. */
  vo: { price: {} as Record<string, number>, cost: { k: 1, v: 0 } as KV },
  /** Current day, and how many days the activity covers. */
  nd: 1,
  ad: 0,
  /** Missed rewards by day and kind. */
  st: mergedFrom({} as Days, { st: replace, sst: withCounts }),
};

/** Whether the player has the privilege that adds free sweeps. `scd` is its remaining time in seconds. */
export const hasPrivilege = (): boolean => idle().scd > 0;

/** Whether a day has free rewards. */
export const isDayRed = ({ st }: DataOf<typeof INITIAL_DATA>, day: number): boolean =>
  Boolean((st[day]?.[FREE]?.n ?? 0) > 0 || (hasPrivilege() && (st[day]?.[FREE_WITH_PRIVILEGE]?.n ?? 0) > 0));

/** Offers on the button of a missed reward. */
export enum Deal {
  NOTHING_LEFT = 0,
  FREE = 1,
  PAID = 2,
  PRIVILEGE = 3,
}

export function dealOf(kind: number, left: number): Deal {
  if (left <= 0) return Deal.NOTHING_LEFT;
  if (kind >= FREE_WITH_PRIVILEGE && !hasPrivilege()) return Deal.PRIVILEGE;
  return kind % 2 ? Deal.FREE : Deal.PAID;
}

/** Recovers rewards that the player missed on earlier days, for free or for a price. */
export const mopBack = new Activity({
  id: ActivityIds.mopBack,
  field: 'mopBack',
  ctrl: 10130,
  event: event('RESTITUTION_BACK'),
  data: INITIAL_DATA,
  red: data => Array.from({ length: data.ad }, (_, index) => index + 1).some(day => isDayRed(data, day)),
  /** Recovers the missed rewards of a day and kind. */
  requests: {
    vaultGetGoldReq: { type: 2284, body: (day: number, ty: number) => ({ day, ty }), lock: 'eachTap' },
  },
});
