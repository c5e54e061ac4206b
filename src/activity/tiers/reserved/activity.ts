import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, rewardClaim } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { fieldAt, merged } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { notNegative } from '../../../core/merge';
import type { Claimable } from '../../../ui';
import { RECHARGE_JUMP } from '../../../ui';
import { claimState } from '../../framework/tasks';

const AVAILABLE = 0;

/** A reward for each of several days. To earn it, the player must pay enough on that day. */
export const reserveDay = new Activity({
  id: ActivityIds.ReserveDay,
  field: 'ReserveDay',
  event: event('UPDATE_RESERVE_DAY'),
  data: {
    /** State of each day's reward: 0 available, 1 claimed. */
    take: {} as Record<string, number>,
    /** Current day. */
    days: merged(0, notNegative),
    /** Rewards by day. */
    register: fieldAt('vo.register', {} as Record<string, KV[]>),
    /** The most valuable rewards, shown above the list. */
    show: fieldAt('vo.show', [] as KV[]),
    /** Amount in yuan that must be paid on a day. */
    condition: fieldAt<number | string>('vo.condition', 0),
  },
  red: ({ take }) => Object.values(take).includes(AVAILABLE),
  requests: { getRewardReq: rewardClaim(2169, 'target') },
});

export interface ReservedDay extends Claimable {
  /** Number of days until this one, 0 for today. */
  ahead: number;
}

export function reservedDays(): ReservedDay[] {
  const { register, take, days } = reserveDay.data;
  return Object.entries(register).map(([key, reward]) => {
    const id = Number(key);
    const dayState = take[key] ?? -1;
    return {
      id,
      reward,
      words: App.tr(6903, id),
      done: 0,
      wanted: 0,
      ahead: id - days,
      linked: RECHARGE_JUMP,
      state: claimState(dayState >= AVAILABLE, dayState > AVAILABLE),
      claim: () => reserveDay.claim(key),
    };
  });
}
