import { report } from '../../engine/report';
import { ItemConfig, type ItemRow } from '../../ui';
import { HeroConfig, type HeroRow } from '../HeroConfig';

/** Returns the row. If the tables lack it, reports that once, and the place on the screen stays empty. */
export function known<T>(row: T | undefined, what: string): T | undefined {
  if (!row) report(`no ${what} in the tables`);
  return row;
}

export const knownHero = (tid: number): HeroRow | undefined => known(HeroConfig.hero_base[tid], `general ${tid}`);
export const knownItem = (tid: number): ItemRow | undefined => known(ItemConfig.getItemData(tid), `item ${tid}`);
