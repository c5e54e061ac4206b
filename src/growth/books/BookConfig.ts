import { type SettingName, type Tables, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { ItemConfig } from '../../ui/items/ItemConfig';

const SPECIAL_QUALITY = 6;

export class BookConfig extends withTables('book_init', 'book_base', 'book_level', 'book_talent') {
  /** Text ids of the slots' names. */
  static bookType: Record<number, number> = {};

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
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
