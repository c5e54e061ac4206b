import { report } from '../../engine/report';
import { ItemConfig, type ItemRow } from '../../ui';
import { HeroConfig, type HeroRow } from '../HeroConfig';

/** What the tables don't know leaves its place empty, and is told once. */
export function known<T>(row: T | undefined, what: string): T | undefined {
  if (!row) report(`no ${what} in the tables`);
  return row;
}

export const knownHero = (tid: number): HeroRow | undefined => known(HeroConfig.hero_base[tid], `general ${tid}`);
export const knownItem = (tid: number): ItemRow | undefined => known(ItemConfig.getItemData(tid), `item ${tid}`);
