import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import { by, RewardState } from '../../../ui';
import { claimState } from '../../framework/tasks';

interface Tier {
  taskId: number;
  /** The amount that earns its reward. */
  price: number;
  /** What it is called, with a place for the amount so far. */
  name: string;
  reward: string;
  /** What stands over the list while it is first. */
  icon1: string;
  icon2: string;
}

const START = {
  vo: {} as Record<string, Tier>,
  /** Tiers whose rewards were taken, by key. */
  hg: [] as number[],
  /** The amount so far. */
  m: 0,
  cd: timeLeft(),
};

export interface TierRow {
  date: Tier;
  st: RewardState;
}

/** What can be taken first, what was taken last. */
export const tiersOf = ({ vo, hg, m }: DataOf<typeof START>): TierRow[] =>
  Object.entries(vo)
    .map(([key, date]) => ({ date, st: claimState(m >= date.price, hg.includes(Number(key))) }))
    .sort(by(({ st }) => st));

/** Rewards for an amount that grows while it runs. */
export const act10122 = new Activity({
  id: ActivityIds.act10122,
  field: 'act10122',
  event: event('Act10122_UPDATE'),
  data: START,
  red: data => tiersOf(data).some(({ st }) => st === RewardState.CAN_GET),
  requests: { Act10122Reward: { type: 6134, body: (taskId: number) => ({ taskId }), lock: 'same' } },
});
