import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { at, merged } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { notNegative } from '../../../core/merge';
import type { Claimable } from '../../../ui';
import { claimState } from '../../framework/tasks';

const RECHARGE = 1000;
const WAITS = 0;

/** Rewards for days in a row; what a day asks for is done on that day. */
export const reserveDay = new Activity({
  id: ActivityIds.ReserveDay,
  field: 'ReserveDay',
  event: event('UPDATE_RESERVE_DAY'),
  data: {
    /** Days whose rewards wait, or were taken. */
    take: {} as Record<string, number>,
    /** Which day it is. */
    days: merged(0, notNegative),
    register: at('vo.register', {} as Record<string, KV[]>),
    /** What there is to win. */
    show: at('vo.show', [] as KV[]),
    /** What a day asks for. */
    condition: at<number | string>('vo.condition', 0),
  },
  red: ({ take }) => Object.values(take).includes(WAITS),
  claim: { name: 'getRewardReq', type: 2169, field: 'target' },
});

export interface ReservedDay extends Claimable {
  /** Days until it comes; 0 is today. */
  ahead: number;
}

export function reservedDays(): ReservedDay[] {
  const { register, take, days } = reserveDay.data;
  return Object.entries(register).map(([key, reward]) => {
    const id = Number(key);
    const got = take[key] ?? -1;
    return {
      id,
      reward,
      words: App.tr(6903, id),
      done: 0,
      wanted: 0,
      ahead: id - days,
      linked: RECHARGE,
      state: claimState(got >= WAITS, got > WAITS),
      claim: () => reserveDay.claim(key),
    };
  });
}
