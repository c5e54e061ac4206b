import { contributions } from '../../core/contributions';

/** Cards that pay every day for a month. The recharge window shows them, and funds require them. */
export interface MonthCards {
  /** Whether a card is active. */
  isActive(card: number): boolean;
  /** Returns the progress towards the next card, `fz` of `fm` (type 0), or the remaining seconds `fz` (type 1). */
  info(): { type: number; fz: number; fm: number; name: string } | undefined;
}

declare module '../../core/contributions' {
  interface Contributions {
    monthCards?: MonthCards[];
  }
}

export const monthCards = (): MonthCards | undefined => contributions.all('monthCards')[0];
