import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { Activity, type DataOf } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import { at, timeLeft } from '../../../core/fields';
import { by, type Claimable, RewardState } from '../../../ui';
import { canBeTaken } from '../../framework/tasks';

interface Tier {
  id: number;
  amount: number;
  reward: string;
  /** How often it pays; -1 for no limit. */
  limit: number;
}

const ENDLESS = -1;

/** "id,amount,rewards,limit|…", as its version writes them. */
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

const START = {
  /** How often each amount was recharged at once, and how often it has paid. */
  mf: {} as Record<string, number>,
  mr: {} as Record<string, number>,
  red: 0,
  /** When the counts begin anew. */
  cd: timeLeft('ms'),
  vo: at('vo.reward', [] as Tier[], readTiers),
  linked: at<number | string>('vo.linked', 0),
};

export interface Payment extends Claimable {
  /** How often it can be claimed now, and how often one may still recharge for it. */
  waiting: number;
  left: number;
  limit: number;
}

const stateOf = (limit: number, met: number, claimed: number): RewardState => {
  if (claimed < met) return RewardState.CAN_GET;
  return limit === ENDLESS || met < limit ? RewardState.CANT_GET : RewardState.GOT;
};

/** Seconds until the counts begin anew, or it is over. */
export function untilReset(data: DataOf<typeof START>): number {
  const left = data.getActivityCDOnState();
  return data.cd.value ? Math.min(left, Math.floor(data.cd.left() / 1000)) : left;
}

/** What single payments earn: what can be taken first, what pays no more last. */
export const payments = ({ vo, mf, mr, linked }: DataOf<typeof START>): Payment[] =>
  vo
    .map(({ id, amount, reward, limit }) => {
      const [met = 0, claimed = 0] = [mf[id], mr[id]];
      return {
        id,
        reward,
        linked,
        limit,
        words: App.tr(20803, amount),
        done: met,
        wanted: amount,
        waiting: met - claimed,
        left: limit === ENDLESS ? ENDLESS : limit - met,
        state: stateOf(limit, met, claimed),
        claim: () => singleRecharge.claim(id),
      };
    })
    .sort(
      by(
        ({ state }) => state,
        ({ id }) => id,
      ),
    );

/** A reward for each payment of an amount, as often as it is made. */
export const singleRecharge = new Activity({
  id: ActivityIds.SingleRecharge,
  field: 'singleRecharge',
  ctrl: 10149,
  event: event('SINGLE_RECHARGE_ITEM_UPDATE'),
  data: START,
  red: (data): boolean => data.red > 0 || payments(data).some(canBeTaken),
  // The server hears of every look, not only while it wants to.
  markSeen: { type: 6125, lit: () => true },
  hide: isPreview,
  claim: { name: 'singleRechargeGetRewardReq', type: 6124, field: 'id', silent: true },
});
