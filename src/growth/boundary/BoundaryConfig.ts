import { type SettingName, withTables } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';

export class BoundaryConfig extends withTables({ init: 'boundary_init', level: 'boundary_level' }) {
  static setting(name: SettingName<'boundary_init'>): number {
    return Number.parseInt(String(BoundaryConfig.init[name]?.value), 10) || 0;
  }

  /** Returns the costs of the next level, or `undefined` at the end of the table. */
  static costs(level: number): KV[] | undefined {
    const firstLevel = BoundaryConfig.setting('boundaryLv');
    const row = BoundaryConfig.level[level - firstLevel + 1];
    return row && pairs(row.cost).slice(0, 2);
  }
}
