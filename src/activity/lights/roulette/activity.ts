import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom, timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { append, replace } from '../../../core/merge';

/** A number of things, or a share of what lies in the pool. */
export interface Prize {
  id: number;
  num?: number;
  per?: number;
}

interface Slot extends Prize {
  uid: number;
  /** It is one of the four that are worth most. */
  rate?: number;
}

export interface Won {
  n: string;
  ob: KV;
}

export interface Spun {
  ob?: KV[];
  /** The slot that was won. */
  tg: number;
}

const price = { v: 0 };
const REFRESH = 6129;

export const Act10120Event = {
  STAR_ROULETTE_TURN: event<Spun>('STAR_ROULETTE_TURN'),
  STAR_ROULETTE_REFRESH: event('STAR_ROULETTE_REFRESH'),
} as const;

/** Twelve prizes that can be had anew, for gold. */
export const act10120 = new Activity({
  id: ActivityIds.act10120,
  field: 'act10120',
  ctrl: 10155,
  jumps: { 4550: [] },
  event: event('ACT10120_UPDATE'),
  data: {
    rp: [] as Slot[],
    /** All that may come up. */
    pv: [] as (Prize & { ty: number })[],
    /** Spins that cost nothing. */
    rl: 0,
    one: price,
    ten: price,
    rf: price,
    /** What lies in the pool, and which share of each payment goes into it. */
    bo: price,
    bc: 0,
    /** The thing that is bought: the spin comes with it. */
    g: 0,
    rrl: mergedFrom([] as Won[], { rrl: replace, arl: append() }),
    cd: timeLeft(),
  },
  requests: {
    act10120TurnReq: {
      type: 6128,
      body: (num: number) => ({ num }),
      gains: false,
      event: Act10120Event.STAR_ROULETTE_TURN,
    },
    act10120RefreshReq: {
      type: REFRESH,
      body: () => ({}),
      event: Act10120Event.STAR_ROULETTE_REFRESH,
    },
  },
});

/** Until it is answered nobody knows over which prizes the light would run. */
export const refreshing = (): boolean => Boolean(act10120.proxy.pending(REFRESH));

/** Where the best stand, and then all others, in the order in which they come. */
const BEST = [1, 4, 7, 10];
const OTHERS = [2, 8, 5, 11, 9, 3, 6, 12];

/** Prizes by their place on the board. */
export function board(): Map<number, Slot> {
  const { rp } = act10120.data;
  const stand = (slots: Slot[], places: number[]) =>
    slots.slice(0, places.length).map((slot, index) => [places[index]!, slot] as const);
  return new Map([
    ...stand(
      rp.filter(({ rate }) => rate),
      BEST,
    ),
    ...stand(
      rp.filter(({ rate }) => !rate),
      OTHERS,
    ),
  ]);
}
