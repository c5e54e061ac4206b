import { type SettingName, withTables } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';

export class TotemConfig extends withTables({
  totem_init: 'military_init',
  totem_book: 'military_book',
  totem_lvData: 'military_lvdata',
  totem_spData: 'military_spdata',
}) {
  static setting(name: SettingName<'military_init'>): string {
    return String(TotemConfig.totem_init[name]?.value ?? '');
  }

  static get maxLV(): number {
    return Number(TotemConfig.setting('maxLV'));
  }

  /** Returns the two costs of a step. */
  static getExpends(): [item: number, count: number][] {
    return GameUtils.str2kv(TotemConfig.setting('expend')).map(({ k, v }) => [k, v]);
  }

  /** Returns by how much the bonus steps multiply the experience: the first one, the second one, and so on. */
  static getMultiples(): number[] {
    return TotemConfig.setting('multiple').split(',').map(Number);
  }
}
