import { type SettingName, type TableOf, type Tables, withTables } from '../../../core/GameData';

export type LevelBand = TableOf<'worldgift_worldgift'>[keyof TableOf<'worldgift_worldgift'>];

const within = (value: number, [lowest = 0, highest = lowest]: number[]): boolean =>
  value >= lowest && value <= highest;

/** Effects of the world level: gifts by the player's own level, and more experience for players below it. */
export class Act10126Config extends withTables({ settings: 'worldgift_init' }) {
  static bands: LevelBand[] = [];

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    Act10126Config.bands = Object.values(tables['worldgift_worldgift'] ?? {});
  }

  static getInitValue(name: SettingName<'worldgift_init'>): string {
    return String(Act10126Config.settings[name]?.value ?? '');
  }

  /** Returns the band of a level. Levels above all bands use the last one. */
  static getWouldDate(level: number): LevelBand | undefined {
    const { bands } = Act10126Config;
    return bands.find(({ worldlevel }) => within(level, worldlevel.split('-').map(Number))) ?? bands.at(-1);
  }

  /** Returns the share of additional experience for a number of levels behind, or 0 outside all ranges. */
  static bonusFor(lag: number): number {
    const ranges = Act10126Config.getInitValue('expUp')
      .split(';')
      .map(entry => entry.split(':'));
    return Number(ranges.find(([range = '']) => within(lag, range.split(',').map(Number)))?.[1] ?? 0);
  }
}
