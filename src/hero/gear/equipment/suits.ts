import type { RowOf } from '../../../core/GameData';
import { type KV, pairs } from '../../../core/kv';

type Suits = Record<number, Omit<RowOf<'equip_suit'>, 'id'> | undefined>;

/** Bonus for a number of pieces of a suit. */
export interface SuitLine {
  /** Required number of pieces (`k`), and pieces that count for it (`v`). */
  cond: KV;
  name: string;
  active: boolean;
}

export interface BonusLine extends SuitLine {
  ats: KV[];
}

export interface ForgeLine extends SuitLine {
  text: string;
}

const highestFirst = (worn: readonly number[]): number[] => [...worn].sort((a, b) => b - a);

/**
 * Returns the bonuses for two, three and four pieces. Suits with higher ids are better, and their pieces also count for
 * lower suits. `worn` has the suit of each worn piece; without it, the bonuses of `pieceSuit` are returned.
 */
export function suitLines(suits: Suits, pieceSuit: number, worn?: readonly number[]): BonusLine[] {
  const ranked = highestFirst(worn ?? []);
  return [2, 3, 4].flatMap(needed => {
    const count = Math.min(needed, ranked.length);
    const row = suits[worn ? (ranked[count - 1] ?? 0) : pieceSuit];
    if (!row) return [];
    return [
      { ats: pairs(row[`suit${needed}`]), cond: { k: needed, v: count }, name: row.name, active: count >= needed },
    ];
  });
}

/** Returns the bonuses of the worn forged suits. Where none is active, returns the inactive bonus of `pieceSuit`. */
export function forgeLines(suits: Suits, pieceSuit: number, worn: readonly number[] = []): ForgeLine[] {
  const ranked = highestFirst(worn);
  return [2, 4].flatMap(needed => {
    const reached = suits[ranked[needed - 1] ?? 0];
    // Only forged suits have this text.
    const active = Boolean(reached?.desc2);
    const row = active ? reached : suits[pieceSuit];
    const text = row?.[`desc${needed}`];
    return row && text ? [{ text, cond: { k: needed, v: active ? needed : 0 }, name: row.name, active }] : [];
  });
}
