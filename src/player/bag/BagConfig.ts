import type { RowOf, TableOf, Tables } from '../../core/GameData';

export const PROPS = 1;
export const SHARDS = 3;

export type BagRow = RowOf<'item_base'>;

/** Bag items, the default of all ids. */
export class BagConfig {
  static base: TableOf<'item_base'> = {};
  static resource: TableOf<'item_resource'> = {};
  private static allHeroFragments: BagRow[] = [];

  static initConfig(tables: Tables): void {
    BagConfig.base = tables['item_base'] ?? {};
    BagConfig.resource = tables['item_resource'] ?? {};
    BagConfig.allHeroFragments = Object.values(BagConfig.base).filter(row => row.category === SHARDS);
  }

  static getItemMsg(id: number): BagRow | undefined {
    return BagConfig.base[id];
  }

  static getItemCategory(id: number): number | undefined {
    return BagConfig.base[id]?.category;
  }

  static getItemPile(id: number): number | undefined {
    return BagConfig.base[id]?.pile;
  }

  static getAllHeroFragments(): BagRow[] {
    return BagConfig.allHeroFragments;
  }
}
