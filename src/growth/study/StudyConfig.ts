import { withTables } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { BookConfig } from '../books/BookConfig';

/** How a thing that a research costs is made of others. */
export interface StudyComposeInfo {
  item: KV;
  /** The material, and the fee. */
  expend: [material: KV, fee: KV];
  /** Level of the player that allows it. */
  lv: number;
}

/** The tables of book research. */
export class StudyConfig extends withTables('book_research', 'book_plan', 'book_ver', 'book_compose') {
  /** Desks that everybody has. */
  static get baseSlots(): number {
    return Number(BookConfig.getInit('number'));
  }

  /** Desks that the privilege adds. */
  static get extraSlots(): number {
    return Number.parseInt(BookConfig.getInit('prEffect'), 10) || 0;
  }

  /** Gold that ends a research now. */
  static quickenPrice(id: number, leftMs: number): number {
    return Math.floor((Number(StudyConfig.book_research[id]?.quicken ?? 0) * leftMs) / 1000);
  }

  /** Of two recipes for one thing the later one counts. */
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
