import type { SettingName, TableOf, Tables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { ItemConfig } from '../../ui/items/ItemConfig';

const SPECIAL_QUALITY = 6;

export class BookConfig {
  static book_init: TableOf<'book_init'> = {};
  static book_base: TableOf<'book_base'> = {};
  static book_level: TableOf<'book_level'> = {};
  static book_talent: TableOf<'book_talent'> = {};
  /** Text of each slot's name. */
  static bookType: Record<number, number> = {};

  static initConfig(tables: Tables): void {
    BookConfig.book_init = tables['book_init'] ?? {};
    BookConfig.book_base = tables['book_base'] ?? {};
    BookConfig.book_level = tables['book_level'] ?? {};
    BookConfig.book_talent = tables['book_talent'] ?? {};
    BookConfig.handleType();
  }

  static handleType(): void {
    BookConfig.bookType = GameUtils.str2kvmap(BookConfig.getInit('bookType'));
  }

  static getInit(name: SettingName<'book_init'>): string {
    return String(BookConfig.book_init[name]?.value ?? '');
  }

  static specialBook(itemId: number): boolean {
    return (ItemConfig.getItemData(itemId)?.quality ?? 0) >= SPECIAL_QUALITY;
  }
}
