import { App } from '../../../core/App';
import { GameData, setting } from '../../../core/GameData';
import { type KV, pairs, pairsByNumber } from '../../../core/kv';
import type { PossiblePrize } from '../prizes';

/** The two pools, with the names of their fields in the record and in the tables. */
export const POOLS = {
  1: {
    type: 1,
    /** `type` in the request for one spin, and for several. */
    singleSpin: 1,
    multiSpin: 3,
    background: 'db_bg_pt_png',
    /** Table of the prizes, and prefix of the settings. */
    prizes: 'treasure_ordinary',
    key: 'ordinary',
    /** Fields of the record: prizes by slot, how often each was won, and the luck. */
    board: 'oPool',
    won: 'oTurn',
    luck: 'oLuck',
    /** Luck whose rewards have been claimed, time until the free refresh, and prizes of all players. */
    taken: 'oReware',
    cd: 'ocd',
    records: 'or',
  },
  2: {
    type: 2,
    singleSpin: 2,
    multiSpin: 4,
    background: 'db_bg_zx_png',
    prizes: 'treasure_precious',
    key: 'precious',
    board: 'pPool',
    won: 'pTurn',
    luck: 'pLuck',
    taken: 'pReware',
    cd: 'pcd',
    records: 'pr',
  },
} as const;

export type Pool = (typeof POOLS)[1 | 2];

export class TreasureConfig {
  /** Returns the price of one spin in a pool. */
  static getExpendByType(type: number): KV | undefined {
    return pairsByNumber(setting('treasure_init', 'expend'))[type];
  }

  /** Returns the price of several spins at once. */
  static getContinueExpendByType(type: number): KV | undefined {
    return pairsByNumber(setting('treasure_init', 'continuation'))[type];
  }

  /** Returns the possible prizes for the player's level. */
  static getPreviewInfoByType(type: number): PossiblePrize[] {
    const { level } = App.UserData.avatar;
    return Object.values(GameData.config.treasure_show ?? {}).flatMap(row => {
      const [from = 0, to = 0] = row.region.split(',').map(Number);
      const isFor = row.type === type && level >= from && level <= to;
      return isFor ? [{ k: row.reward, v: 1, chance: Number(row.probability) }] : [];
    });
  }

  /** Returns the rewards by the luck that earns them. */
  static luckRewards({ key }: Pool): Record<number, KV> {
    return pairsByNumber(setting('treasure_init', `${key}Award`));
  }

  /** Returns the score that each spin gives. */
  static score({ key }: Pool): KV {
    return pairs(setting('treasure_init', `${key}Score`))[0]!;
  }

  /** Price of refreshing a board before the free refresh. */
  static get price(): KV {
    return pairs(setting('treasure_init', 'price'))[0]!;
  }

  /** Returns how many spins the second button makes at once. */
  static count({ key }: Pool): number {
    return Number(setting('treasure_init', key));
  }

  /** Returns a prize and how many times it can be won, or -1 for no limit. */
  static prize({ prizes }: Pool, id: number): { item: KV; time: number } | undefined {
    const row = GameData.config[prizes]?.[id];
    return row && { item: pairs(row.reward)[0]!, time: row.time };
  }
}
