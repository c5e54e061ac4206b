import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { replace } from '../../../core/merge';
import { idle } from '../../../idle/IdleModel';

/** What can be found again of one kind, and how many units are left. */
export interface Lost {
  p: KV[];
  n: number;
}

type Days = Record<string, Record<string, Lost>>;

/** The free kind for everybody, and the one for who has the privilege; each has a paid one after it. */
const [FREE, FREE_WITH_PRIVILEGE] = [1, 3];

/** Only the units left of some kinds; what was never offered stays so. */
function withCounts(days: Days = {}, counts: Record<string, Record<string, number>>): Days {
  const changed = structuredClone(days);
  for (const [day, kinds] of Object.entries(counts))
    for (const [kind, n] of Object.entries(kinds)) {
      const lost = changed[day]?.[kind];
      if (lost) lost.n = n;
    }
  return changed;
}

const START = {
  /** What a unit of each item is worth, and what finding costs. */
  vo: { price: {} as Record<string, number>, cost: { k: 1, v: 0 } as KV },
  /** Today, and the days that it covers. */
  nd: 1,
  ad: 0,
  st: mergedFrom({} as Days, { st: replace, sst: withCounts }),
};

export const hasPrivilege = (): boolean => idle().scd > 0;

/** Whether something waits there that costs nothing. */
export const dayCalls = ({ st }: DataOf<typeof START>, day: number): boolean =>
  Boolean((st[day]?.[FREE]?.n ?? 0) > 0 || (hasPrivilege() && (st[day]?.[FREE_WITH_PRIVILEGE]?.n ?? 0) > 0));

export enum Deal {
  NOTHING_LEFT = 0,
  FREE = 1,
  PAID = 2,
  PRIVILEGE = 3,
}

export function dealOf(kind: number, left: number): Deal {
  if (kind >= FREE_WITH_PRIVILEGE && !hasPrivilege()) return Deal.PRIVILEGE;
  if (left <= 0) return Deal.NOTHING_LEFT;
  return kind % 2 ? Deal.FREE : Deal.PAID;
}

/** What earlier days would have brought, for nothing or for a price. */
export const mopBack = new Activity({
  id: ActivityIds.mopBack,
  field: 'mopBack',
  ctrl: 10130,
  event: event('RESTITUTION_BACK'),
  data: START,
  red: data => Array.from({ length: data.ad }, (_, index) => index + 1).some(day => dayCalls(data, day)),
  requests: { vaultGetGoldReq: { type: 2284, body: (day: number, ty: number) => ({ day, ty }), lock: 'same' } },
});
