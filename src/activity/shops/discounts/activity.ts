import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { exact } from '../../../core/values';
import { by } from '../../../ui';

export interface Good {
  id: number;
  item: KV;
  /** Its full price, and the share of it that is asked. */
  cost: KV;
  dis: number;
  buy: number;
  limit: number;
}

/** What refreshing costs from one refresh to another; up to 0 is without end. */
interface Tier {
  r: { k: number; v: number };
  c: KV;
}

const REFRESH = 6117;

/** Goods at a discount, which can be exchanged for others. */
export const act10114 = new Activity({
  id: ActivityIds.act10114,
  field: 'act10114',
  ctrl: 10146,
  jumps: { 4549: [] },
  event: event('ACT_10114_UPDATE'),
  data: {
    sgs: {} as Record<string, Good>,
    rcl: [] as Tier[],
    /** Refreshes so far. */
    af: 0,
    /** Everything that may be on offer. */
    il: [] as KV[],
  },
  hide: isPreview,
  requests: {
    act10114Buy: {
      type: 6116,
      body: (gid: number) => ({ gid }),
      lock: 'row',
      // A purchase is told as the good and how often it was bought.
      record: ({ gid, alBuy, ...reply }): object => ({ sgs: withBought(gid, alBuy), ...reply }),
    },
    act10114Update: { type: REFRESH, body: () => ({}), event: event('ACT_10114_REWARD') },
  },
});

const withBought = (gid: number, buy: number): Record<string, Good> =>
  Object.fromEntries(
    Object.entries(act10114.data.sgs).map(([key, good]) => [key, good.id === gid ? { ...good, buy } : good]),
  );

export const goods = (): Good[] => Object.values(act10114.data.sgs).sort(by(good => Number(good.buy >= good.limit)));

/** The price after the discount, free of what binary fractions leave behind. */
export const priceOf = ({ cost: { k, v }, dis }: Good): KV => ({ k, v: Math.floor(exact(v * dis)) });

/** Every offer counts its goods from 1: until a refresh is answered, nobody knows which ones would be bought. */
export const refreshing = (): boolean => Boolean(act10114.proxy.pending(REFRESH));

/** What the next refresh costs, or how many are still free. */
export function nextRefresh(): { free: number } | { cost: KV } | undefined {
  const { rcl, af } = act10114.data;
  const next = af + 1;
  const tier = rcl.find(({ r }) => r.k <= next && (r.v >= next || r.v === 0)) ?? rcl.at(-1);
  if (!tier) return undefined;
  // The first one is always free, also where all others cost something.
  const free = Math.max(Number(!af), tier.r.k === 1 ? tier.r.v - af : 0);
  return free ? { free } : { cost: tier.c };
}
