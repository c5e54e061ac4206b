import type { Tables } from '../../core/GameData';
import type { ItemRow } from '../../ui/items/ItemConfig';

export const PROPS = 1;
export const SHARDS = 3;

/** Bag items, the default of all ids. */
export class BagConfig {
  static base: Record<string, ItemRow> = {};
  static resource: Record<string, ItemRow> = {};
  private static allHeroFragments: ItemRow[] = [];

  static initConfig(tables: Tables): void {
    BagConfig.base = tables['item_base'] ?? {};
    BagConfig.resource = tables['item_resource'] ?? {};
    BagConfig.allHeroFragments = Object.values(BagConfig.base).filter(row => row['category'] === SHARDS);
  }

  static getItemMsg(id: number): ItemRow | undefined {
    return BagConfig.base[id];
  }

  static getItemCategory(id: number): number | undefined {
    return BagConfig.base[id]?.['category'];
  }

  static getItemPile(id: number): number | undefined {
    return BagConfig.base[id]?.['pile'];
  }

  static getAllHeroFragments(): ItemRow[] {
    return BagConfig.allHeroFragments;
  }
}
