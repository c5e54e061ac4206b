import { type SettingName, type Tables, withTables } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';

export interface Crop {
  id: number;
  name: string;
  /** Quality of the seed, from 1 to 3 (best). */
  type: number;
  /** Growing time in minutes. */
  time: number;
  /** Grain and amount: "item:amount". */
  produce: string;
  /** Id of the item that players receive for the crop's grain. */
  exchange: number;
  icon: string;
  land: string;
}

export interface Grain {
  id: number;
  /** Id of the reward, and the amount of grain that one reward costs: "reward;rate". */
  ex: string;
}

type Setting = SettingName<'farm_init'>;

const GRAINS: [id: number, exchange: Setting][] = [
  [41, 'riceExchange'],
  [42, 'soybeanExchange'],
  [43, 'sorghumExchange'],
];

export class FarmConfig extends withTables({ init: 'farm_init' }) {
  /** Crops by id. */
  static farm: Record<string, Crop> = {};
  static #grains: Record<number, Grain> = {};

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    FarmConfig.farm = tables['farm_farm'] ?? {};
    const grains = GRAINS.map(([id, exchange], index) => [index + 1, { id, ex: FarmConfig.getInitVale(exchange) }]);
    FarmConfig.#grains = Object.fromEntries(grains);
  }

  static getInitVale(key: Setting): string {
    return String(FarmConfig.init[key]?.value ?? '');
  }

  static number(key: Setting): number {
    return Number(FarmConfig.getInitVale(key)) || 0;
  }

  /** Parses a setting of the form "item:rate" or "item:count". */
  static pair(key: Setting): KV {
    return pairs(FarmConfig.getInitVale(key))[0] ?? { k: 0, v: 0 };
  }

  /** Returns a crop. */
  static getFarm(id: number): Crop | undefined {
    return FarmConfig.farm[id];
  }

  /** Returns the kinds of grain, numbered from 1. */
  static getFarmList(): Record<number, Grain> {
    return FarmConfig.#grains;
  }
}
