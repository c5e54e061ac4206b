import type { DataOf } from '../../common/activity/define';
import { timeLeft } from '../../core/fields';
import type { KV } from '../../core/kv';

interface Pack {
  /** Id, if it differs from the key. */
  id?: number;
  /** How many times the pack can be bought. */
  t: number;
  pid: string;
  /** Name and reward. */
  n?: string;
  re: KV[];
  /** Level from which the player sees the pack. */
  needLv: number;
}

/** Packs, how many times each has been bought, and their remaining time. */
const INITIAL_DATA = { vo: {} as Record<string, Pack> | Pack[], gift: {} as Record<string, number>, cd: timeLeft() };

/** Rules of packs that are sold only for money, with one remaining time for all. */
export const PLAIN = {
  data: INITIAL_DATA,
  packs: ({ vo, gift }: DataOf<typeof INITIAL_DATA>) =>
    Object.entries(vo).map(([key, { id = Number(key), t, n, re, ...pack }]) => ({
      ...pack,
      id,
      name: n,
      reward: re,
      limit: t,
      bought: gift[id],
    })),
};
