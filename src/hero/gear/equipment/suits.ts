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
 * Returns the bonuses for two, three and four pieces. Pieces of a higher suit also count for lower ones. `worn` has the
 * suit of each worn piece; without it, the bonuses of the piece's own suit are returned.
 */
export function suitLines(suits: Suits, own: number, worn?: readonly number[]): BonusLine[] {
  const ranked = highestFirst(worn ?? []);
  return [2, 3, 4].flatMap(needed => {
    const count = Math.min(needed, ranked.length);
    const row = suits[worn ? (ranked[count - 1] ?? 0) : own];
    if (!row) return [];
    return [
      { ats: pairs(row[`suit${needed}`]), cond: { k: needed, v: count }, name: row.name, active: count >= needed },
    ];
  });
}

/** Returns the bonuses of forged suits. If none is active, the bonuses of the piece's own suit are returned. */
export function forgeLines(suits: Suits, own: number, worn: readonly number[] = []): ForgeLine[] {
  const ranked = highestFirst(worn);
  return [2, 4].flatMap(needed => {
    const reached = suits[ranked[needed - 1] ?? 0];
    const active = Boolean(reached?.desc2);
    const row = active ? reached : suits[own];
    const text = row?.[`desc${needed}`];
    return row && text ? [{ text, cond: { k: needed, v: active ? needed : 0 }, name: row.name, active }] : [];
  });
}
