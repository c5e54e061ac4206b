import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import { HeroConfig } from './HeroConfig';

const COIN = 2;
const HERO_EXP = 4;

export interface Levels {
  count: number;
  cost: KV[];
}

/** Returns the cost of raising a general to this level. */
export function levelCost(level: number): KV[] {
  const { coin = 0, exp = 0 } = HeroConfig.hero_level[level] ?? {};
  return [
    { k: COIN, v: coin },
    { k: HERO_EXP, v: exp },
  ];
}

export const rankCost = (rank: number): KV[] => GameUtils.str2kv(HeroConfig.hero_rank[rank]?.cost);

/** Returns how many levels one tap may add at this level. */
export const levelsPerTap = (level: number): number => (level < HeroConfig.levelParm.k ? HeroConfig.levelParm.v : 1);

/** Returns as many levels as the player can afford, up to `top`, but at least one. */
export function levelsFrom(level: number, top: number, affords: (cost: KV[]) => boolean): Levels {
  const levels: Levels = { count: 1, cost: levelCost(level + 1) };
  for (let next = level + 2; next <= top; next++) {
    const cost = GameUtils.mergekvs(levels.cost, levelCost(next));
    if (!affords(cost)) break;
    levels.cost = cost;
    levels.count++;
  }
  return levels;
}
