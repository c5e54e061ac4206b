import { withTables } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { BookConfig } from '../books/BookConfig';

/** Recipe: what it takes to make an item that researches consume. */
export interface StudyComposeInfo {
  item: KV;
  /** The material, and the fee. */
  expend: [material: KV, fee: KV];
  /** Required level of the player. */
  lv: number;
}

/** The tables of book research. */
export class StudyConfig extends withTables('book_research', 'book_plan', 'book_ver', 'book_compose') {
  /** How many desks every player has. */
  static get baseSlots(): number {
    return Number(BookConfig.getInit('number'));
  }

  /** How many desks the privilege adds. */
  static get extraSlots(): number {
    return Number.parseInt(BookConfig.getInit('prEffect'), 10) || 0;
  }

  /** Returns the price in gold for completing a research at once. */
  static quickenPrice(id: number, leftMs: number): number {
    return Math.floor((Number(StudyConfig.book_research[id]?.quicken ?? 0) * leftMs) / 1000);
  }

  /** Returns the recipes by product. If there are two for one product, the later one counts. */
  static recipes(): Record<number, StudyComposeInfo> {
    return Object.fromEntries(
      Object.values(StudyConfig.book_compose).map(({ item, expend, level }) => {
        const [product] = pairs(item) as [KV];
        const [material, fee] = pairs(expend) as [KV, KV];
        return [product.k, { item: product, expend: [material, fee], lv: Number(level) }];
      }),
    );
  }
}
