import { pairs, sumById } from '../../src/core/kv';

/** Adds up the paid rewards of a reward track (`added`). The highest ids come first: items before currencies. */
export const paidRewardsOf = (steps: Record<number, { added: string }>): string =>
  sumById(...Object.values(steps).map(({ added }) => pairs(added)))
    .reverse()
    .map(({ k, v }) => `${k}:${v}`)
    .join(';');
