import type { Tables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { ItemConfig } from '../../ui/items/ItemConfig';

type Rows = Record<string, any>;

const SPECIAL_QUALITY = 6;

export class BookConfig {
  static book_init: Rows = {};
  static book_base: Rows = {};
  static book_level: Rows = {};
  static book_talent: Rows = {};
  /** Text of each slot's name. */
  static bookType: Record<number, number> = {};

  static initConfig(tables: Tables): void {
    for (const name of ['book_init', 'book_base', 'book_level', 'book_talent'] as const) {
      BookConfig[name] = tables[name] ?? {};
    }
    BookConfig.handleType();
  }

  static handleType(): void {
    BookConfig.bookType = GameUtils.str2kvmap(BookConfig.getInit('bookType'));
  }

  static getInit(name: string): string {
    return BookConfig.book_init[name]?.value ?? '';
  }

  static specialBook(itemId: number): boolean {
    return (ItemConfig.getItemData(itemId)?.quality ?? 0) >= SPECIAL_QUALITY;
  }
}
