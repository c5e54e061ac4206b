import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/GameUtils';
import { at } from '../../../core/keys';
import { by, RewardState } from '../../../ui';
import { ActivityIds } from '../../framework/ActivityConst';
import { Activity, type Entry, firstToday } from '../../framework/define';
import { claimState } from '../../framework/tasks';

const KEYS = {
  recharge: 0,
  /** Amounts whose rewards were taken. */
  ar: [] as number[],
  /** Rewards by the amount that they ask for. */
  vo: at<Record<string, KV[]>>('vo.register', {}),
};

export interface TierRow {
  amount: number;
  reward: KV[];
  state: RewardState;
}

/** What can be taken first, what was taken last. */
export const tiersOf = ({ recharge, ar, vo }: Entry<typeof KEYS>): TierRow[] =>
  Object.entries(vo)
    .map(([key, reward]) => ({ amount: Number(key), reward }))
    .map(tier => ({ ...tier, state: claimState(recharge >= tier.amount, ar.includes(tier.amount)) }))
    .sort(
      by(
        ({ state }) => state,
        ({ amount }) => amount,
      ),
    );

/** Rewards for what is recharged while a version of the game is new. */
export const dailyRecharge = new Activity({
  id: ActivityIds.DailyRecharge,
  field: 'dailyrecharge',
  ctrl: 10101,
  jumps: { 4902: [] },
  event: event('DAILYRECHARGE_UPDATE'),
  keys: KEYS,
  fresh: firstToday,
  red: entry => tiersOf(entry).some(({ state }) => state === RewardState.CAN_GET),
  requests: { getRe: { type: 2220, body: (target: number) => ({ target }), lock: 'same', silent: true } },
});
