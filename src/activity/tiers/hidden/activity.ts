import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { by, RewardState } from '../../../ui';
import { claimState } from '../../framework/tasks';

interface Tier {
  /** Total from which the tier is listed. */
  show: number;
  /** Total that earns the reward. */
  money: number;
  reward: KV[];
}

const INITIAL_DATA = {
  /** Tiers, the item that is shown above the list, and the link for recharging. */
  temp: { reward: {} as Record<string, Tier>, exhibition: 0, linked: 0 as number | string },
  /** Tiers whose rewards have been claimed. */
  alGet: [] as number[],
  /** Total that has been recharged. */
  tr: 0,
  cd: timeLeft(),
};

export interface TierRow extends Tier {
  id: number;
  state: RewardState;
}

/** Returns the tiers that are visible for the current total. Claimed ones come last. */
export const tiersOf = ({ temp, alGet, tr }: DataOf<typeof INITIAL_DATA>): TierRow[] =>
  Object.entries(temp.reward ?? {})
    .map(([key, tier]) => ({
      ...tier,
      id: Number(key),
      state: claimState(tr >= tier.money, alGet.includes(Number(key))),
    }))
    .filter(({ show }) => show <= tr)
    .sort(by(({ state }) => Number(state === RewardState.GOT)));

/** Rewards for the total recharged while the activity runs. The highest tiers are hidden at first. */
export const act10119 = new Activity({
  id: ActivityIds.act10119,
  field: 'act10119',
  event: event('ACT10119_UPDATE'),
  data: INITIAL_DATA,
  red: data => tiersOf(data).some(({ state }) => state === RewardState.CAN_GET),
  requests: { act10119Reward: { type: 6126, body: (target: number) => ({ target }), lock: 'eachTap' } },
});
