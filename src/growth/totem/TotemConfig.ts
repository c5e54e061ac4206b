import type { SettingName, TableOf, Tables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';

export class TotemConfig {
  static totem_init: TableOf<'military_init'> = {};
  static totem_book: TableOf<'military_book'> = {};
  static totem_lvData: TableOf<'military_lvdata'> = {};
  static totem_spData: TableOf<'military_spdata'> = {};

  static initConfig(tables: Tables): void {
    TotemConfig.totem_init = tables['military_init'] ?? {};
    TotemConfig.totem_book = tables['military_book'] ?? {};
    TotemConfig.totem_lvData = tables['military_lvdata'] ?? {};
    TotemConfig.totem_spData = tables['military_spdata'] ?? {};
  }

  static setting(name: SettingName<'military_init'>): string {
    return String(TotemConfig.totem_init[name]?.value ?? '');
  }

  static get maxLV(): number {
    return Number(TotemConfig.setting('maxLV'));
  }

  /** What one step takes: two kinds of things. */
  static getExpends(): [item: number, count: number][] {
    return GameUtils.str2kv(TotemConfig.setting('expend')).map(({ k, v }) => [k, v]);
  }

  static getMultiples(): number[] {
    return TotemConfig.setting('multiple').split(',').map(Number);
  }
}
