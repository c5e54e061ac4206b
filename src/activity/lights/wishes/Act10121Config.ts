import { GameData, type SettingName, type TableOf } from '../../../core/GameData';
import { type KV, pairs, pairsByNumber } from '../../../core/kv';

/** Parses entries such as "30101:1,5" or "30101,5": an item and its amount. */
const items = (text: string): KV[] => pairs(text, ';', ',');

export const REGIONS = ['1', '2', '3', '4'] as const;
/** Columns of `desire_jackpot` with the prizes of each region. */
const REGION_COLUMNS = ['regiona', 'regionb', 'regionc', 'regiond'] as const;

export class Act10121Config {
  static settings: TableOf<'desire_init'> = {};

  static initConfig(): void {
    Act10121Config.settings = GameData.config.desire_init ?? {};
  }

  static getInitValue(name: SettingName<'desire_init'>): string {
    return String(Act10121Config.settings[name]?.value ?? '');
  }

  /** Returns the prizes and rewards of a version. */
  static getJackpotDate(version: number) {
    return GameData.config.desire_jackpot?.[version];
  }

  /** Returns the price of a draw in coupons, or `undefined` if there are no more draws. */
  static getWishCost(draw: number): number | undefined {
    return pairs(Act10121Config.getInitValue('consume'), ',').find(({ k }) => k === draw)?.v;
  }

  static choices(version: number, region: string): KV[] {
    const row = Act10121Config.getJackpotDate(version);
    const list = REGION_COLUMNS[Number(region) - 1];
    return row && list ? items(row[list]) : [];
  }

  /** Returns the rewards by the number of draws that earns them. */
  static rewards(version: number): { draws: number; reward: KV }[] {
    const rewards = pairsByNumber(Act10121Config.getJackpotDate(version)?.frequency);
    return Object.entries(rewards).map(([draws, reward]) => ({ draws: Number(draws), reward }));
  }
}
