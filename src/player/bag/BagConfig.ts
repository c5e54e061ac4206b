import { type RowOf, type Tables, withTables } from '../../core/GameData';

/** Values of `category`: items that can be used or spent, and generals' shards. */
export const PROPS = 1;
export const SHARDS = 3;

export type BagRow = RowOf<'item_base'>;

/** Tables of the bag's items and of resources. */
export class BagConfig extends withTables({ base: 'item_base', resource: 'item_resource' }) {
  private static allHeroFragments: BagRow[] = [];

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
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
