import type { Tables } from '../../core/GameData';
import { countOf, type KV, pairs } from '../../core/kv';

// Calculates the attributes of talismans, for the game and for the mock server. It imports neither of them.

type SymbolTables = Required<Pick<Tables, 'symbol_base' | 'symbol_level' | 'symbol_star'>>;

/** Everything that determines the attributes of a talisman. */
export interface TalismanGrowth {
  tid: number;
  lv: number;
  star: number;
  step: number;
}

export const STEPS_PER_STAR = 10;

/** Returns the key in `symbol_star` for a number of stars, and of steps towards the next star. */
export const starKey = ({ star, step }: Pick<TalismanGrowth, 'star' | 'step'>): number =>
  STEPS_PER_STAR * star + step + 1;

interface Factors {
  /** Value from the level. */
  level: number;
  /** Value of the star, and the type's factor for it. */
  star: number;
  perStar: number;
  /** Share of the level's value that the star adds. */
  addition: number;
}

/** Returns the attributes of a talisman. The level's row lists them; the type and the star determine their factors. */
export function attributesOf(
  tables: SymbolTables,
  talisman: TalismanGrowth,
  value: (factors: Factors) => number,
): KV[] {
  const base = tables.symbol_base[talisman.tid];
  const level = tables.symbol_level[talisman.lv];
  const star = tables.symbol_star[starKey(talisman)];
  if (!base || !level || !star) return [];
  const [perLevel, perStar] = [base.attrparm, base.starattr].map(text => pairs(text, ';', ',')) as [KV[], KV[]];
  const [starValues, additions] = [star.attribute, star.addition].map(text => pairs(text)) as [KV[], KV[]];
  return pairs(level.attribute).map(({ k, v }) => ({
    k,
    v: value({
      level: countOf(perLevel, k) * v,
      star: countOf(starValues, k),
      perStar: countOf(perStar, k),
      addition: countOf(additions, k),
    }),
  }));
}

export const totalOf = (tables: SymbolTables, talisman: TalismanGrowth): KV[] =>
  attributesOf(tables, talisman, ({ level, star, perStar, addition }) => level * (1 + addition) + perStar * star);
