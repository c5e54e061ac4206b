import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { by } from '../../../ui';
import { canMake } from '../../framework/making';

export interface Swap {
  taskId: number;
  /** Its tab: 1 for each day, 2 for the whole activity. */
  type: number;
  cost: KV[];
  reward: KV;
  limit: number;
  /** Whether it calls the player. */
  remain: number | boolean;
}

const START = {
  vo: {} as Record<string, Swap> | Swap[],
  /** How often each was made. */
  al: {} as Record<string, number>,
};

type Exchanges = DataOf<typeof START>;

const used = ({ al }: Exchanges, { taskId }: Swap): number => al[taskId] ?? 0;

export const calls = (data: Exchanges, row: Swap): boolean =>
  Boolean(row.remain) && used(data, row) < row.limit && canMake(row.cost);

/** Two materials for one reward, a few times each. */
export const act10090 = new Activity({
  id: ActivityIds.act10090,
  field: 'act10090',
  event: event('ACT10090_UPDATE'),
  data: START,
  red: data => Object.values(data.vo).some(row => calls(data, row)),
  requests: { act10090Req: { type: 2283, body: (tid: number) => ({ tid }), lock: 'row' } },
});

/** As the server has it now. */
export const exchangeAt = (id: number): Swap | undefined =>
  Object.values(act10090.data.vo).find(({ taskId }) => taskId === id);

export const timesMade = (row: Swap): number => used(act10090.data, row);

/** A tab's exchanges; those that are used up come last. */
export const exchangesOf = (type: number): Swap[] =>
  Object.values(act10090.data.vo)
    .filter(row => row.type === type)
    .sort(by(row => Number(timesMade(row) >= row.limit)));
