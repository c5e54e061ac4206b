import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import { type FatePool, HeroFateConfig } from '../../HeroFateConfig';

/** The third pool counts by a rule, and in words, of its own. */
export const LAST_POOL = 3;

export const isOpen = (pool: FatePool | undefined): boolean => Number(pool?.open) === 1;

export const fatesOf = ({ depot }: FatePool): number[] => pairs(depot).map(({ k }) => k);

/** What the next look at the stars takes: its price, and what has to be reached before. */
export function nextDraw(pool: FatePool): { price: number; need: number; reached: number } {
  const { hero } = App.UserData;
  const next = HeroFateConfig.nextDraw(pool, hero.getUseData()[pool.id] ?? 0);
  return { ...next, reached: hero.getHaveData()[pool.id] ?? 0 };
}

export const firstOpen = (): number => Object.values(HeroFateConfig.manage).find(pool => isOpen(pool))?.id ?? 0;
