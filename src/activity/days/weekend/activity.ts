import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { fieldAt, timeLeft } from '../../../core/fields';
import type { KV } from '../../../core/kv';

export const DAYS = 3;

/** Sign-in on three days. Missed days can be claimed later for a price. */
export const weekend = new Activity({
  id: ActivityIds.Weekend,
  field: 'weekend',
  event: event('WEEKEND_UPDATE'),
  data: {
    day: 1,
    /** Days whose rewards have been claimed. */
    r: [] as number[],
    /** Rewards by day, and the prices of claiming them later. */
    reward: fieldAt<Record<string, KV[]>>('vo.reward', {}),
    remedy: fieldAt<Record<string, KV[]>>('vo.remedy', {}),
    /** Whether the activity is shown. */
    gy: 0,
    /** Time until the end of the last day. */
    cd: timeLeft('ms'),
  },
  red: ({ day, r }) => day <= DAYS && !r.includes(day),
  redUntilSeen: ({ day, r }) => r.length < day,
  hide: ({ gy }) => !gy,
  requests: { weekendRewardReq: rewardClaim(2228, 'rd') },
});
