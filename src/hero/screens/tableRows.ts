import { report } from '../../engine/report';
import { ItemConfig, type ItemRow } from '../../ui';
import { HeroConfig, type HeroRow } from '../HeroConfig';

/** Returns the row. If the tables lack it, reports that once, and the place on the screen stays empty. */
export function rowOrReport<T>(row: T | undefined, what: string): T | undefined {
  if (!row) report(`no ${what} in the tables`);
  return row;
}

export const heroRowOf = (tid: number): HeroRow | undefined => rowOrReport(HeroConfig.hero_base[tid], `general ${tid}`);
export const itemRowOf = (tid: number): ItemRow | undefined => rowOrReport(ItemConfig.getItemData(tid), `item ${tid}`);
