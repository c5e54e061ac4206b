import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/GameUtils';
import { by } from '../../../ui';
import { ActivityIds } from '../../framework/ActivityConst';
import { Activity, type Entry } from '../../framework/define';
import { canMake } from '../../framework/making';

export interface Exchange {
  taskId: number;
  /** Its tab: 1 for each day, 2 for the whole activity. */
  type: number;
  cost: KV[];
  reward: KV;
  limit: number;
  /** Whether it calls the player. */
  remain: number | boolean;
}

const KEYS = {
  vo: {} as Record<string, Exchange> | Exchange[],
  /** How often each was made. */
  al: {} as Record<string, number>,
};

type ExchangeEntry = Entry<typeof KEYS>;

const used = ({ al }: ExchangeEntry, { taskId }: Exchange): number => al[taskId] ?? 0;

export const calls = (entry: ExchangeEntry, row: Exchange): boolean =>
  Boolean(row.remain) && used(entry, row) < row.limit && canMake(row.cost);

/** Two materials for one reward, a few times each. */
export const act10090 = new Activity({
  id: ActivityIds.act10090,
  field: 'act10090',
  event: event('ACT10090_UPDATE'),
  keys: KEYS,
  red: entry => Object.values(entry.vo).some(row => calls(entry, row)),
  requests: { act10090Req: { type: 2283, body: (tid: number) => ({ tid }), lock: 'same' } },
});

export const timesMade = (row: Exchange): number => used(act10090.entry, row);

/** A tab's exchanges; those that are used up come last. */
export const exchangesOf = (type: number): Exchange[] =>
  Object.values(act10090.entry.vo)
    .filter(row => row.type === type)
    .sort(by(row => Number(timesMade(row) >= row.limit)));
