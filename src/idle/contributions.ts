import { contributions, safely } from '../core/contributions';
import type { EventName } from '../core/EventMgr';
import type { KV } from '../core/kv';

/** What the campaign asks of modules that may not be there. */

/** Sweeps that an event adds to the player's own. */
export interface SweepEvent {
  /** Left for nothing, left to buy, and bought so far. */
  free: number;
  buy: number;
  bought: number;
  /** What the first, second … bought one costs; the last price holds for all others. */
  price: KV[];
}

/** The button to the commissions, which take the tokens that the campaign brings. */
export interface Commissions {
  /** So many tokens can be held. */
  cap: number;
  /** Tokens that one commission takes today. */
  cost: number;
  /** Something can be collected. */
  ready: boolean;
  /** An event makes them cheaper. */
  event: boolean;
}

declare module '../core/contributions' {
  interface Contributions {
    sweepEvent?: { on: EventName[]; now: () => SweepEvent | undefined };
    commissions?: { on: EventName[]; open: () => unknown; now: () => Commissions };
    /** Replies tell in passing what else is to be done today: whoever lists that takes it in. */
    toDo?: (flags: Record<number, unknown>) => void;
    /** Offers to tell the player when his carriage is full, by the number of the offer. */
    subscribe?: (id: number) => void;
  }
}

export const sweepEvent = (): SweepEvent | undefined =>
  safely('sweep event', () => contributions.all('sweepEvent')[0]?.now(), undefined);

/** What tells that it has changed. */
export const sweepNews = (): EventName[] => contributions.all('sweepEvent')[0]?.on ?? [];

export const commissions = (): Commissions | undefined =>
  safely('commissions', () => contributions.all('commissions')[0]?.now(), undefined);
