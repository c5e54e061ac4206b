import { pairs, sumById } from '../../src/core/kv';

/** Returns all rewards in the paid row of a reward track, the best first. */
export const paidRewardsOf = (steps: Record<number, { added: string }>): string =>
  sumById(...Object.values(steps).map(({ added }) => pairs(added)))
    .reverse()
    .map(({ k, v }) => `${k}:${v}`)
    .join(';');
