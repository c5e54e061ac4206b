import { App } from '../../../core/App';
import { pairs } from '../../../ui';
import { type FatePool, HeroFateConfig } from '../../HeroFateConfig';

const numbers = (list: string | number): number[] => String(list).split(',').map(Number);
/** Beyond the list the last entry holds. */
const nth = (list: readonly number[], times: number): number => list[Math.min(times, list.length - 1)] ?? 0;

/** The third pool counts by a rule, and in words, of its own. */
export const LAST_POOL = 3;

export const isOpen = (pool: FatePool | undefined): boolean => Number(pool?.open) === 1;

export const fatesOf = ({ depot }: FatePool): number[] => pairs(depot).map(({ k }) => k);

/** What the next look at the stars takes: its price, and what has to be reached before. */
export function nextDraw(pool: FatePool): { price: number; need: number; reached: number } {
  const { hero } = App.UserData;
  const used = hero.getUseData()[pool.id] ?? 0;
  return {
    price: nth(numbers(pool.cost), used),
    need: nth(numbers(pool.number), used),
    reached: hero.getHaveData()[pool.id] ?? 0,
  };
}

export const firstOpen = (): number => Object.values(HeroFateConfig.manage).find(pool => isOpen(pool))?.id ?? 0;
