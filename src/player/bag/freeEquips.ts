import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ItemConfig, type ItemRow } from '../../ui';

/** A type of equipment, and how many pieces the player has. */
export interface Pieces {
  row: ItemRow;
  count: number;
}

/** Returns equipment of these qualities and stars that no general wears. An empty list means any. */
export function freeEquips(qualities: readonly number[], stars: readonly number[]): Pieces[] {
  const matches = (list: readonly number[], value: unknown) => !list.length || list.includes(Number(value));
  // `es_` contains only equipment that no general wears.
  return Object.values(App.UserData.hero.es_).flatMap(({ i, c }) => {
    const row = ItemConfig.getItemData(i);
    const fits = row && c > 0 && matches(qualities, row.quality) && matches(stars, row.star);
    return fits ? [{ row, count: c }] : [];
  });
}

/** Returns how many coins the player gets for the equipment. */
export const coinsFor = (equips: readonly Pieces[]): number =>
  equips
    .flatMap(({ row, count }) =>
      pairs(row.price).map(({ k, v }) => (k === ItemConfig.resourceIds.coin ? v * count : 0)),
    )
    .reduce((sum, coins) => sum + coins, 0);
