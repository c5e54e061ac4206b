import { contributions, safely } from '../core/contributions';
import type { KV } from '../core/kv';

/** Data that the campaign needs from modules that may not have loaded. */

/** Sweeps that an activity adds to the regular ones. */
export interface SweepEvent {
  /** Sweeps that are free, can still be bought, and have been bought. */
  free: number;
  buy: number;
  bought: number;
  /** Prices in the order of purchases. The last one stays. */
  price: KV[];
}

/** State of the button for commissions: tasks for generals, paid with tokens from the campaign. */
export interface Commissions {
  /** Maximum number of tokens that the player can hold. */
  cap: number;
  /** Tokens that one commission costs today. */
  cost: number;
  /** Whether a reward can be claimed. */
  ready: boolean;
  /** Whether an activity makes commissions cheaper. */
  event: boolean;
}

declare module '../core/contributions' {
  interface Contributions {
    sweepEvent?: () => SweepEvent | undefined;
    commissions?: { open: () => unknown; now: () => Commissions };
    /** Called with changed flags of today's tasks, which arrive with the replies of several modules. */
    onTaskFlags?: (flags: Record<number, unknown>) => void;
    /** Claims the one-time reward of a reminder that the player has subscribed to, by its type. */
    subscribe?: (type: number) => void;
  }
}

export const sweepEvent = (): SweepEvent | undefined =>
  safely('sweep event', () => contributions.all('sweepEvent')[0]?.(), undefined);

export const commissions = (): Commissions | undefined =>
  safely('commissions', () => contributions.all('commissions')[0]?.now(), undefined);
