import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { by, RewardState } from '../../../ui';
import { claimState } from '../../framework/tasks';

interface Tier {
  /** The total from which on it is listed, */
  show: number;
  /** and the one that earns its reward. */
  money: number;
  reward: KV[];
}

const START = {
  temp: { reward: {} as Record<string, Tier>, exhibition: 0, linked: 0 as number | string },
  /** Tiers whose rewards were taken. */
  alGet: [] as number[],
  /** Recharged so far. */
  tr: 0,
  cd: timeLeft(),
};

export interface TierRow extends Tier {
  id: number;
  state: RewardState;
}

/** The tiers that show themselves by now, those that are done with last. */
export const tiersOf = ({ temp, alGet, tr }: DataOf<typeof START>): TierRow[] =>
  Object.entries(temp.reward ?? {})
    .map(([key, tier]) => ({
      ...tier,
      id: Number(key),
      state: claimState(tr >= tier.money, alGet.includes(Number(key))),
    }))
    .filter(({ show }) => show <= tr)
    .sort(by(({ state }) => Number(state === RewardState.GOT)));

/** Rewards for all that is recharged while it runs; the highest tiers are a surprise. */
export const act10119 = new Activity({
  id: ActivityIds.act10119,
  field: 'act10119',
  event: event('ACT10119_UPDATE'),
  data: START,
  red: data => tiersOf(data).some(({ state }) => state === RewardState.CAN_GET),
  requests: { act10119Reward: { type: 6126, body: (target: number) => ({ target }), lock: 'same' } },
});
