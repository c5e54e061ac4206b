import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import { by, RewardState } from '../../../ui';
import { claimState } from '../../framework/tasks';

interface Tier {
  taskId: number;
  /** Amount that earns the reward. */
  price: number;
  /** Text with a placeholder for the current amount. */
  name: string;
  reward: string;
  /** Pictures above the list while this tier is the first row. */
  icon1: string;
  icon2: string;
}

const INITIAL_DATA = {
  vo: {} as Record<string, Tier>,
  /** Keys of the tiers whose rewards have been claimed. */
  hg: [] as number[],
  /** Amount recharged while the activity runs. */
  m: 0,
  cd: timeLeft(),
};

export interface TierRow {
  tier: Tier;
  state: RewardState;
}

/** Returns the tiers with those that can be claimed first, claimed ones last. */
export const tiersOf = ({ vo, hg, m }: DataOf<typeof INITIAL_DATA>): TierRow[] =>
  Object.entries(vo)
    .map(([key, tier]) => ({ tier, state: claimState(m >= tier.price, hg.includes(Number(key))) }))
    .sort(by(({ state }) => state));

/** Rewards for the amount recharged while the activity runs. */
export const act10122 = new Activity({
  id: ActivityIds.act10122,
  field: 'act10122',
  event: event('Act10122_UPDATE'),
  data: INITIAL_DATA,
  red: data => tiersOf(data).some(({ state }) => state === RewardState.CAN_GET),
  requests: { Act10122Reward: { type: 6134, body: (taskId: number) => ({ taskId }), lock: 'eachTap' } },
});
