import { contributions } from '../../core/contributions';
import { type AnyOf, type Cell, GameData, type RowOf, type Tables } from '../../core/GameData';

type ItemTable =
  | 'item_base'
  | 'item_resource'
  | 'hero_base'
  | 'equip_base'
  | 'equip_tool'
  | 'artifact_base'
  | 'book_base'
  | 'soul_base'
  | 'ware_base'
  | 'ware_fragment'
  | 'symbol_base'
  | 'symbol_fragment'
  | 'npc_base';

/** An item of any of these tables. */
export interface ItemRow extends AnyOf<RowOf<ItemTable>> {
  id: number;
  name: string;
  icon: string;
  quality: number;
}

/** Ranges of ids and their tables. All other ids are bag items. */
const RANGES: [from: number, to: number, table: ItemTable][] = [
  [0, 999, 'item_resource'],
  [20001, 29999, 'hero_base'],
  [40001, 44999, 'equip_base'],
  [45001, 46998, 'equip_tool'],
  [50001, 54999, 'artifact_base'],
  [55001, 59999, 'book_base'],
  [60001, 69999, 'soul_base'],
  [70001, 71999, 'ware_base'],
  [72001, 73999, 'ware_fragment'],
  [75001, 76999, 'symbol_base'],
  [77001, 78999, 'symbol_fragment'],
  [100_000, 199_999, 'npc_base'],
];

const toId = (id: Cell | undefined): number => (typeof id === 'number' ? id : Number.parseInt(String(id), 10));

/** Returns a function that maps a number, such as a quality, to the name of a picture or to a default. */
const pictureBy =
  (names: Record<number, string>, other: string) =>
  (key: number): string =>
    names[key] ?? other;

/** Everything that a player can own has a unique id. This class returns its table row and how many the player has. */
export class ItemConfig {
  /** Here `exp` is the player's experience, `hexp` that of generals, and `hs` the souls of dismissed generals. */
  static readonly resourceIds = { gold: 1, coin: 2, exp: 3, hexp: 4, hs: 5, tournamentCoin: 9 };

  static initConfig(_tables: Tables): void {}

  static getItemData(id: Cell | undefined): ItemRow | undefined {
    const number = toId(id);
    if (Number.isNaN(number)) return undefined;
    const table = RANGES.find(([from, to]) => number >= from && number <= to)?.[2] ?? 'item_base';
    return GameData.config[table]?.[number];
  }

  /** Returns how many the player has. The module that owns the id counts them; if it has not loaded, the count is 0. */
  static getItemCount(id: number | string): number {
    const number = toId(id);
    return contributions.held(number);
  }

  static getItemName(id: Cell | undefined): string {
    return ItemConfig.getItemData(id)?.name ?? '';
  }

  static getItemIcon(id: Cell | undefined): string {
    return ItemConfig.getItemData(id)?.icon ?? '';
  }

  static readonly getQualityImage = pictureBy(
    {
      7: 'com_img_pzkzs07_png',
      6: 'com_img_pzkzs05_png',
      5: 'com_img_pzkzs06_png',
      4: 'com_img_pzkzs_png',
      3: 'com_img_pzkzs03_png',
      2: 'com_img_pzkzs02_png',
    },
    'com_img_pzkzs01_png',
  );

  static getQualityLvImg(quality: number): string {
    const shown = quality === 7 ? 6 : quality >= 1 && quality <= 6 ? quality : 1;
    return `wj_img_wjdj${shown}_png`;
  }

  static getBookQuality(quality: number): string {
    return `bs_img_djk${quality >= 1 && quality <= 6 ? quality : 1}_png`;
  }

  /** Returns the sign on a book by its type, which is `position` in its row. */
  static readonly getBookFonts = pictureBy(
    {
      8: 'bs_img_shan_png',
      7: 'bs_img_huo_png',
      6: 'bs_img_lin_png',
      5: 'bs_img_feng_png',
      4: 'bs_fonts_ti_png',
      3: 'bs_fonts_po_png',
      2: 'bs_fonts_ji_png',
    },
    'bs_fonts_xin_png',
  );

  static getStudyEff(quality: number): string {
    return `bsxt_mc_pzs${[2, 3, 4, 6, 7].includes(quality) ? quality : 7}`;
  }

  static getHeroSoulStoneQualityImage(quality: number): string {
    return `com_img_hsdjk${quality}_png`;
  }
}
