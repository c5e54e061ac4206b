import { type SettingName, type TableOf, type Tables, withTables } from '../../../core/GameData';

export type LevelBand = TableOf<'worldgift_worldgift'>[keyof TableOf<'worldgift_worldgift'>];

const within = (value: number, [lowest = 0, highest = lowest]: number[]): boolean =>
  value >= lowest && value <= highest;

/** What the world's level brings: presents by the player's own level, and more experience to who lags behind. */
export class Act10126Config extends withTables({ settings: 'worldgift_init' }) {
  static bands: LevelBand[] = [];

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    Act10126Config.bands = Object.values(tables['worldgift_worldgift'] ?? {});
  }

  static getInitValue(name: SettingName<'worldgift_init'>): string {
    return String(Act10126Config.settings[name]?.value ?? '');
  }

  /** Who is beyond all bands belongs to the last. */
  static getWouldDate(level: number): LevelBand | undefined {
    const { bands } = Act10126Config;
    return bands.find(({ worldlevel }) => within(level, worldlevel.split('-').map(Number))) ?? bands.at(-1);
  }

  /** How much more experience such a lag brings, as a share; none where no range holds it. */
  static bonusFor(lag: number): number {
    const ranges = Act10126Config.getInitValue('expUp')
      .split(';')
      .map(entry => entry.split(':'));
    return Number(ranges.find(([range = '']) => within(lag, range.split(',').map(Number)))?.[1] ?? 0);
  }
}
