import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isOver } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { by } from '../../../ui';
import { canMake } from '../../framework/making';

export interface Swap {
  taskId: number;
  /** Tab: 1 for daily exchanges, 2 for those of the whole activity. */
  type: number;
  cost: KV[];
  reward: KV;
  limit: number;
  /** Whether this exchange can light the red dot. */
  remain: number | boolean;
}

const INITIAL_DATA = {
  /** All exchanges. */
  vo: {} as Record<string, Swap> | Swap[],
  /** How many times each exchange has been made. */
  al: {} as Record<string, number>,
};

type Exchanges = DataOf<typeof INITIAL_DATA>;

const timesMadeIn = ({ al }: Exchanges, { taskId }: Swap): number => al[taskId] ?? 0;

export const isRed = (data: Exchanges, row: Swap): boolean =>
  !isOver(data) && Boolean(row.remain) && timesMadeIn(data, row) < row.limit && canMake(row.cost);

/** Exchanges of two materials for one reward, with a limit for each. */
export const act10090 = new Activity({
  id: ActivityIds.act10090,
  field: 'act10090',
  event: event('ACT10090_UPDATE'),
  data: INITIAL_DATA,
  red: data => Object.values(data.vo).some(row => isRed(data, row)),
  requests: { act10090Req: { type: 2283, body: (tid: number) => ({ tid }), lock: 'row' } },
});

/** Returns the current terms of an exchange. */
export const exchangeAt = (id: number): Swap | undefined =>
  Object.values(act10090.data.vo).find(({ taskId }) => taskId === id);

export const timesMade = (row: Swap): number => timesMadeIn(act10090.data, row);

/** Returns the exchanges of a tab. Those that have reached their limit come last. */
export const exchangesOf = (type: number): Swap[] =>
  Object.values(act10090.data.vo)
    .filter(row => row.type === type)
    .sort(by(row => Number(timesMade(row) >= row.limit)));
