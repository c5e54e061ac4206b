import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { mergedFrom, timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { append, replace } from '../../../core/merge';

/** `num` items, or the share `per` of the gold in the pool. */
export interface Prize {
  id: number;
  num?: number;
  per?: number;
}

interface Slot extends Prize {
  uid: number;
  /** 1 for the four most valuable prizes. */
  rate?: number;
}

export interface Won {
  n: string;
  ob: KV;
}

export interface Spun {
  ob?: KV[];
  /** Id of the slot that was won. */
  tg: number;
}

const price = { v: 0 };
const REFRESH_TYPE = 6129;

export const Act10120Event = {
  STAR_ROULETTE_TURN: event<Spun>('STAR_ROULETTE_TURN'),
  STAR_ROULETTE_REFRESH: event('STAR_ROULETTE_REFRESH'),
} as const;

/** Twelve prizes, which can be replaced for gold. */
export const act10120 = new Activity({
  id: ActivityIds.act10120,
  field: 'act10120',
  ctrl: 10155,
  jumps: { 4550: [] },
  event: event('ACT10120_UPDATE'),
  data: {
    /** Prizes on the board. */
    rp: [] as Slot[],
    /** All possible prizes. */
    pv: [] as (Prize & { ty: number })[],
    /** Number of free spins. */
    rl: 0,
    /** Prices of one spin, of ten, and of a refresh. */
    one: price,
    ten: price,
    rf: price,
    /** Gold in the pool, and the share of each payment that is added to it. */
    bo: price,
    bc: 0,
    /** Item that is bought. Each purchase includes a spin. */
    g: 0,
    /** Latest prizes of all players. */
    rrl: mergedFrom([] as Won[], { rrl: replace, arl: append() }),
    /** Time until the pool ends. */
    cd: timeLeft(),
  },
  clientState: { isSkip: false },
  requests: {
    act10120TurnReq: {
      type: 6128,
      body: (num: number) => ({ num }),
      gains: false,
      record: (reply: Spun) => reply,
      event: Act10120Event.STAR_ROULETTE_TURN,
    },
    act10120RefreshReq: {
      type: REFRESH_TYPE,
      body: () => ({}),
      event: Act10120Event.STAR_ROULETTE_REFRESH,
    },
  },
});

/** Whether a refresh is pending. Until its reply, the prizes on the board are unknown. */
export const refreshing = (): boolean => Boolean(act10120.proxy.pending(REFRESH_TYPE));

/** Slots of the best prizes, and of all others in their order. */
const BEST = [1, 4, 7, 10];
const OTHERS = [2, 8, 5, 11, 9, 3, 6, 12];

/** Returns the prizes by slot. */
export function board(): Map<number, Slot> {
  const { rp } = act10120.data;
  const placed = (slots: Slot[], places: number[]) =>
    slots.slice(0, places.length).map((slot, index) => [places[index]!, slot] as const);
  return new Map([
    ...placed(
      rp.filter(({ rate }) => rate),
      BEST,
    ),
    ...placed(
      rp.filter(({ rate }) => !rate),
      OTHERS,
    ),
  ]);
}
