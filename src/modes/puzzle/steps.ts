/** Position on the board: tier and cell, both starting with 1. */
export interface Position {
  k: number;
  v: number;
}

/**
 * Whether two cells touch. Even tiers are half a cell to the right of the odd ones. The first tier and the last two
 * have a single cell, so the cells of the second tier and of the last two touch all cells of the tier below.
 */
export function touches(from: Position, { k: tier, v: cell }: Position, topTier: number): boolean {
  if (tier === 2 || tier >= topTier - 1) return true;
  const aside = cell - from.v;
  return Math.abs(tier - from.k) === 1 && (aside === 0 || aside === (tier % 2 ? 1 : -1));
}

/** Whether a step is allowed: up by one tier, to a cell that touches. */
export const isStep = (from: Position, to: Position, topTier: number): boolean =>
  to.k === from.k + 1 && touches(from, to, topTier);
