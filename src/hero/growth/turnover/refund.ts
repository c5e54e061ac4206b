import type { Hero } from '../../Hero';

/** Tables with the costs of a general's upgrades. */
export interface RefundTables {
  hero_level: Record<number, { coin: number; exp: number }>;
  hero_rank: Record<number, { cost: string }>;
  hero_star: Record<number, { cost: string; exchange: string }>;
  hero_practice: Record<number, { item: string; recovery: string }>;
}

/** Rows in a stage of practice: six steps and a breakthrough. Here for the mock server, which imports no UI code. */
export const ROWS_PER_STAGE = 7;

const COIN = 2;
const HERO_EXP = 4;

const upTo = (from: number, to: number): number[] =>
  Array.from({ length: Math.max(0, to - from + 1) }, (_, step) => from + step);

/**
 * Returns the refund for a released general, as item texts. If the boundary shares its level with him (`shared`),
 * only the costs of level 1 and rank 0 are refunded for his level and rank. The calculation matches the server's.
 */
export function refundOf({ lv, sg, sr, ppv = {} }: Hero, tables: RefundTables, shared = false): string[] {
  const { hero_level, hero_rank, hero_star, hero_practice } = tables;
  const levels = upTo(1, shared ? 1 : lv).flatMap(level => hero_level[level] ?? []);
  const { pl: step = 0, ps: stage = 0, fc: spentOnTraining = [] } = ppv;
  const done = step + ROWS_PER_STAGE * stage;
  return [
    ...levels.map(({ coin, exp }) => `${COIN}:${coin};${HERO_EXP}:${exp}`),
    ...upTo(0, shared ? 0 : sg).map(rank => hero_rank[rank]?.cost ?? ''),
    sr > 0 ? (hero_star[sr]?.exchange ?? '') : '',
    ...upTo(1, sr - 1).map(star => hero_star[star]?.cost ?? ''),
    ...spentOnTraining.map(({ k, v }) => `${k}:${v}`),
    // Steps of the practice. The rows between them are breakthroughs, which `refundOfBreakthroughs` adds.
    ...upTo(1, done).map(row => (row % ROWS_PER_STAGE ? (hero_practice[row]?.item ?? '') : '')),
    stage > 0 ? refundOfBreakthroughs(hero_practice, step, stage) : '',
  ].filter(Boolean);
}

/** Returns the refund for all breakthroughs, which is in the row of the general's current step. */
function refundOfBreakthroughs(rows: RefundTables['hero_practice'], step: number, stage: number): string {
  const row = ROWS_PER_STAGE * stage + (step || 1);
  return rows[Math.min(row, Object.keys(rows).length)]?.recovery ?? '';
}
