import { type RowOf, type Tables, withTables } from '../../core/GameData';

export interface ShopRow {
  id: number;
  name: string;
  /** Suffix in the name of its table of goods. */
  list: string | number;
  /** Condition as "type:value". */
  unlock: string;
  /** Price of a refresh. */
  cost?: string;
  /** How many refreshes can be bought; -1 for no limit. */
  refreshtimes: number;
  /** How many free refreshes can accumulate. */
  refreshfree?: string | number;
  /** When sold-out goods return: 0 and 3 every day, 1 never, 2 every week, 4 with the next period of the shop. */
  refreshtype: number;
  /** 1 splits the goods by country. */
  country: number;
  currency: number;
}

export interface GoodsRow {
  id: number;
  commodity: string;
  price: string;
  /** How many can be bought; -1 for no limit. */
  limit: number;
  /** Price in tenths of the full price. */
  discount: number;
  /** 1 marks it as a special offer. */
  tips: number;
  sort: number;
  /** Level of the player from which it is listed. */
  unlock: number;
  country: number;
  /** 1 for goods that return every week in a shop where others return at other times. */
  refresh: number;
  /** Required stars in the pavilion. */
  condition: number;
}

type EntranceRow = RowOf<'shop_entrance'>;

export class ShopConfig extends withTables({ init: 'shop_init' }) {
  static base: Record<string, ShopRow> = {};
  static entrance: Record<string, EntranceRow> = {};
  /** Goods by shop. */
  static other: Record<string, Record<string, GoodsRow>> = {};

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    ShopConfig.base = tables['shop_base'] ?? {};
    ShopConfig.entrance = tables['shop_entrance'] ?? {};
    ShopConfig.other = Object.fromEntries(
      Object.values(ShopConfig.base).map(({ id, list }) => [id, tables[`shop_${Number(list)}`] ?? {}]),
    );
  }

  static getEntrance(): Record<string, { lockLv: number; shopID: number[] }> {
    return Object.fromEntries(
      Object.values(ShopConfig.entrance).map(({ id, shop, unlocklv }) => [
        id,
        { lockLv: unlocklv, shopID: String(shop).split(';').map(Number) },
      ]),
    );
  }

  static shopsOf(entrance: number): number[] {
    return ShopConfig.getEntrance()[entrance]?.shopID.filter(id => ShopConfig.base[id]) ?? [];
  }

  static getbaseMsg(shop: number): ShopRow | undefined {
    return ShopConfig.base[shop];
  }

  static getOtherMsg(shop: number, goods: number): GoodsRow | undefined {
    return ShopConfig.other[shop]?.[goods];
  }

  /** Returns the first entrance that leads to a shop. */
  static getShopTypeByShopId(shop: number): number | undefined {
    return Object.values(ShopConfig.entrance).find(({ id }) => ShopConfig.shopsOf(id).includes(shop))?.id;
  }
}
