import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import { type FatePool, HeroFateConfig } from '../../HeroFateConfig';

/** Id of the third pool, which has its own counter and texts. */
export const LAST_POOL = 3;

export const isOpen = (pool: FatePool | undefined): boolean => Number(pool?.open) === 1;

export const fatesOf = ({ depot }: FatePool): number[] => pairs(depot).map(({ k }) => k);

/** Returns the price of the next draw, and the required and reached counts (see `HeroStore.getHaveData`). */
export function nextDraw(pool: FatePool): { price: number; need: number; reached: number } {
  const { hero } = App.UserData;
  const next = HeroFateConfig.nextDraw(pool, hero.getUseData()[pool.id] ?? 0);
  return { ...next, reached: hero.getHaveData()[pool.id] ?? 0 };
}

/** Returns the id of the first open pool, or 0. */
export const firstOpenPool = (): number => Object.values(HeroFateConfig.manage).find(pool => isOpen(pool))?.id ?? 0;
