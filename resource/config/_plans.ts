import { pairs, sumById } from '../../src/core/kv';

/** All that the second line of a plan brings, the best first. */
export const secondLineOf = (steps: Record<number, { added: string }>): string =>
  sumById(...Object.values(steps).map(({ added }) => pairs(added)))
    .reverse()
    .map(({ k, v }) => `${k}:${v}`)
    .join(';');
