import type { RowOf } from '../../../core/GameData';
import { type KV, pairs } from '../../../core/kv';

type Suits = Record<number, Omit<RowOf<'equip_suit'>, 'id'> | undefined>;

/** What so many pieces of a suit bring. */
export interface SuitLine {
  /** Pieces needed, and pieces that count for it. */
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
 * Bonuses of two, three and four pieces. Pieces of a higher suit count for every lower one. `worn` has the suit of each
 * worn piece; of a piece that is only looked at, its own suit is told.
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

/** Bonuses of forged suits; until they are worn, what the piece's own would bring. */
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
