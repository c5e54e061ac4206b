import { GameData, type SettingName, type TableOf } from '../../../core/GameData';

type Setting = SettingName<'dragonboat_init'>;

/** Rules of the races, and their rewards. */
export class DragonBoatConfig {
  static init: TableOf<'dragonboat_init'> = {};
  static control: TableOf<'dragonboat_control'> = {};
  static rank: TableOf<'dragonboat_rank'> = {};
  static distance: TableOf<'dragonboat_distance'> = {};

  static initConfig(): void {
    const { dragonboat_init, dragonboat_control, dragonboat_rank, dragonboat_distance } = GameData.config;
    DragonBoatConfig.init = dragonboat_init ?? {};
    DragonBoatConfig.control = dragonboat_control ?? {};
    DragonBoatConfig.rank = dragonboat_rank ?? {};
    DragonBoatConfig.distance = dragonboat_distance ?? {};
  }

  static getInitValue(key: Setting): string {
    return String(DragonBoatConfig.init[key]?.value ?? '');
  }

  /** Returns the numbers of a setting. */
  static numbers(key: Setting): number[] {
    return DragonBoatConfig.getInitValue(key).split(/[,:]/).map(Number);
  }

  static words(key: Setting): string[] {
    return DragonBoatConfig.getInitValue(key).split(';');
  }
}
