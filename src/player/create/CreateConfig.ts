import type { Tables } from '../../core/GameData';
import { Log } from '../../core/Log';

export const SexType = { Woman: 0, Man: 1 } as const;

const COLUMNS = ['first', 'last', 'femalelast'] as const;
type Column = (typeof COLUMNS)[number];

/** Random names for new players. */
export class CreateConfig {
  static randomName: Partial<Record<Column, string[]>> = {};

  static initConfig(tables: Tables): void {
    const rows = Object.values(tables['avatar_name'] ?? {});
    CreateConfig.randomName = Object.fromEntries(COLUMNS.map(column => [column, rows.map(row => row[column])]));
  }

  /** Returns a family name and a given name, or an empty text if the table lacks either. */
  static randomAvatarName(sex: number): string {
    const first = CreateConfig.#any('first');
    const last = first && CreateConfig.#any(sex === SexType.Woman ? 'femalelast' : 'last');
    if (!last) Log.trace('读取玩家名称配表出错!');
    return last ? first + last : '';
  }

  static #any(column: Column): string {
    const names = CreateConfig.randomName[column]?.filter(Boolean) ?? [];
    return names[Math.floor(Math.random() * names.length)] ?? '';
  }
}
