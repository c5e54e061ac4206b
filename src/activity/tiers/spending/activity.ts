import { ActivityIds } from '../../../common/activity/ActivityConst';
import { rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { TierList } from '../TierList';

/** Rewards for spending gold while the activity runs. */
export const giftsForConsumption = new TierList({
  id: ActivityIds.giftsForConsumption,
  field: 'giftsForConsumption',
  ctrl: 10121,
  operations: { jumpToView: () => giftsForConsumption.open() },
  jumps: { 4537: [] },
  event: event('GIFTFORCON_UPDATE'),
  data: {
    /** Amount spent. */
    pr: 0,
    /** Amounts whose rewards have been claimed. */
    alGift: [] as number[],
    vo: { reward: {} as Record<string, KV[]>, linked: 0 as number | string },
  },
  progress: ({ pr, alGift, vo }) => ({ reached: pr, taken: alGift, rewards: vo.reward, linked: vo.linked }),
  title: 17302,
  requests: { getRe: rewardClaim(2250, 'num') },
});
