import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf, rewardClaim, seenReport } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { fieldAt, timeLeft } from '../../../core/fields';
import { by, type Claimable, RewardState } from '../../../ui';
import { canBeTaken } from '../../framework/tasks';

interface Tier {
  id: number;
  amount: number;
  reward: string;
  /** How many times the reward can be earned, or -1 for no limit. */
  limit: number;
}

const UNLIMITED = -1;

/** Parses the tiers of the activity's version: "id,amount,rewards,limit|…". */
const readTiers = (text: string): Tier[] =>
  text
    .split('|')
    .map(line => line.split(','))
    .filter(fields => fields.length > 3)
    .map(([id, amount, reward = '', limit]) => ({
      id: Number(id),
      amount: Number(amount),
      reward,
      limit: Number(limit),
    }));

const INITIAL_DATA = {
  /** How many payments of each amount were made, and how many rewards have been claimed. */
  mf: {} as Record<string, number>,
  mr: {} as Record<string, number>,
  /** Whether there is something new. */
  red: 0,
  /** Time until the counts are reset. */
  cd: timeLeft('ms'),
  vo: fieldAt('vo.reward', [] as Tier[], readTiers),
  linked: fieldAt<number | string>('vo.linked', 0),
};

/** The reward for payments of one amount. */
export interface PaymentReward extends Claimable {
  /** How many rewards can be claimed now. */
  waiting: number;
  /** How many more can be earned, or -1 for no limit. */
  left: number;
  limit: number;
}

const stateOf = (limit: number, earned: number, claimed: number): RewardState => {
  if (claimed < earned) return RewardState.CAN_GET;
  return limit === UNLIMITED || earned < limit ? RewardState.CANT_GET : RewardState.GOT;
};

/** Returns the seconds until the counts are reset or the activity ends. */
export function untilReset(data: DataOf<typeof INITIAL_DATA>): number {
  const left = data.getActivityCDOnState();
  return data.cd.value ? Math.min(left, Math.floor(data.cd.left() / 1000)) : left;
}

/** Returns the rewards for single payments. Those that can be claimed come first, exhausted ones last. */
export const paymentRewards = ({ vo, mf, mr, linked }: DataOf<typeof INITIAL_DATA>): PaymentReward[] =>
  vo
    .map(({ id, amount, reward, limit }) => {
      const [earned = 0, claimed = 0] = [mf[id], mr[id]];
      return {
        id,
        reward,
        linked,
        limit,
        words: App.tr(20803, amount),
        // `Claimable` requires `done` and `wanted`, but the row shows neither.
        done: earned,
        wanted: amount,
        waiting: earned - claimed,
        left: limit === UNLIMITED ? UNLIMITED : limit - earned,
        state: stateOf(limit, earned, claimed),
        claim: () => singleRecharge.claim(id),
      };
    })
    .sort(
      by(
        ({ state }) => state,
        ({ id }) => id,
      ),
    );

/** A reward for each single payment of a certain amount. */
export const singleRecharge = new Activity({
  id: ActivityIds.SingleRecharge,
  field: 'singleRecharge',
  ctrl: 10149,
  event: event('SINGLE_RECHARGE_ITEM_UPDATE'),
  data: INITIAL_DATA,
  red: (data): boolean => data.red > 0 || paymentRewards(data).some(canBeTaken),
  // Every opening of the screen is reported, not only while the red dot is on.
  isUnseen: () => true,
  hide: isPreview,
  requests: {
    markSeen: seenReport(6125, { silent: true }),
    singleRechargeGetRewardReq: rewardClaim(6124, 'id', { silent: true }),
  },
});
