import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { pleaseWait } from '../../../core/locks';
import { exact } from '../../../core/values';
import { by } from '../../../ui';

export interface Good {
  id: number;
  item: KV;
  /** Full price, and the share of it that must be paid. */
  cost: KV;
  dis: number;
  /** How many have been bought, and how many can be bought in total. */
  buy: number;
  limit: number;
}

/** Cost `c` of the refreshes from number `r.k` to `r.v`. An upper limit of 0 means no limit. */
interface Tier {
  r: { k: number; v: number };
  c: KV;
}

const REFRESH = 6117;

/** Goods at a discount, which can be replaced by others. */
export const act10114 = new Activity({
  id: ActivityIds.act10114,
  field: 'act10114',
  ctrl: 10146,
  jumps: { 4549: [] },
  event: event('ACT_10114_UPDATE'),
  data: {
    /** Goods on offer, and the costs of refreshes. */
    sgs: {} as Record<string, Good>,
    rcl: [] as Tier[],
    /** Number of refreshes made. */
    af: 0,
    /** All goods that may be offered. */
    il: [] as KV[],
  },
  hide: isPreview,
  requests: {
    act10114Buy: {
      type: 6116,
      body: (gid: number) => ({ gid }),
      lock: 'row',
      // The reply contains the id of the goods and the number of purchases.
      record: ({ gid, alBuy, ...reply }: { gid: number; alBuy: number }): object => ({
        sgs: withBought(gid, alBuy),
        ...reply,
      }),
    },
    act10114Update: { type: REFRESH, body: () => ({}), event: event('ACT_10114_REWARD') },
  },
});

const withBought = (gid: number, buy: number): Record<string, Good> =>
  Object.fromEntries(
    Object.entries(act10114.data.sgs).map(([key, good]) => [key, good.id === gid ? { ...good, buy } : good]),
  );

export const goods = (): Good[] => Object.values(act10114.data.sgs).sort(by(good => Number(good.buy >= good.limit)));

/** Returns the price after the discount, without floating-point errors. */
export const priceOf = ({ cost: { k, v }, dis }: Good): KV => ({ k, v: Math.floor(exact(v * dis)) });

/**
 * Returns why nothing can be bought now, if so. All offers are numbered from 1, so a purchase before the reply to a
 * refresh could buy other goods.
 */
export const refusal = (): string | false => (act10114.proxy.pending(REFRESH) ? pleaseWait() : act10114.refusal());

/** Returns the cost of the next refresh, or how many are still free. */
export function nextRefresh(): { free: number } | { cost: KV } | undefined {
  const { rcl, af } = act10114.data;
  const next = af + 1;
  const tier = rcl.find(({ r }) => r.k <= next && (r.v >= next || r.v === 0)) ?? rcl.at(-1);
  if (!tier) return undefined;
  // The first refresh is always free, even if the tiers say otherwise.
  const free = Math.max(Number(!af), tier.r.k === 1 ? tier.r.v - af : 0);
  return free ? { free } : { cost: tier.c };
}
