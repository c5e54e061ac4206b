import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf, rewardClaim, seenReport } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import type { Day } from '../../framework/days';

/** Id of the final reward among the days. */
export const FINAL = 0;

interface Plan {
  /** Number of days. */
  day: number;
  /** Amount that must be recharged on a day. */
  condition: number;
  /** Rewards by day. */
  register: Record<string, KV[]>;
  reward: KV[];
  /** Product that completes a missed day. */
  pid: string;
  /** Jump id of the screen's button. */
  linked: number | string;
}

const INITIAL_DATA = {
  /** Current day. */
  day: 1,
  /** Days with enough recharged, and days whose rewards have been claimed. */
  fd: [] as number[],
  dr: [] as number[],
  /** Amount recharged on each day. */
  ms: {} as Record<string, number>,
  /** Whether there is something new since the player last opened the screen. */
  red: 0,
  vo: { day: 0, condition: 0, register: {}, reward: [], pid: '', linked: 0 } as Plan,
};

type Opening = DataOf<typeof INITIAL_DATA>;

export const allMet = ({ fd, vo }: Opening): boolean => vo.day > 0 && fd.length >= vo.day;

export const daysOf = ({ day, fd, dr, vo }: Opening): Day[] =>
  Array.from({ length: vo.day }, (_, index) => {
    const [met, got] = [fd, dr].map(days => days.includes(index + 1));
    return { got, canClaim: met && !got, missed: index + 1 < day && !met, ahead: index + 1 > day };
  });

/** On a new server: a reward for each day on which enough was recharged. Missed days can be bought. */
export const openRecharge = new Activity({
  id: ActivityIds.openRecharge,
  field: 'openRecharge',
  ctrl: 10118,
  jumps: { 4534: [] },
  event: event('OPEN_RECHARGE_UPDATE'),
  data: INITIAL_DATA,
  red: data =>
    Boolean(data.red) || (allMet(data) && !data.dr.includes(FINAL)) || daysOf(data).some(({ canClaim }) => canClaim),
  isUnseen: ({ red }) => Boolean(red),
  requests: {
    markSeen: seenReport(2254),
    openRechargeRewardReq: rewardClaim(2251, 'day'),
    /** Requests a demonstration fight by its id. */
    openRechargePreviewReq: { type: 2461, body: (vid: number) => ({ vid }) },
  },
});
