import { contributions } from '../../core/contributions';

/** Cards that pay out for a month: the recharge window speaks of them, and funds are sold to their owners. */
export interface MonthCards {
  runs(card: number): boolean;
  /** How far the player is on the way to the next card (type 0), or how long all of them still run (type 1). */
  info(): { type: number; fz: number; fm: number; name: string } | undefined;
}

declare module '../../core/contributions' {
  interface Contributions {
    monthCards?: MonthCards[];
  }
}

export const monthCards = (): MonthCards | undefined => contributions.all('monthCards')[0];
