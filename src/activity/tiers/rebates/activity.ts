import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isPreview } from '../../../common/activity/ActivityVo';
import { type DataOf, rewardClaim } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { fieldAt } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { TierList } from '../TierList';

const INITIAL_DATA = {
  /** Amount recharged since the start of the activity. */
  recharge: 0,
  /** Rewards by amount, and the target of the link for recharging. */
  vo: fieldAt<Record<string, KV[]>>('vo.register', {}),
  linked: fieldAt<number | string>('vo.linked', 0),
  /** Amounts whose rewards have been claimed. */
  ar: [] as number[],
};

const REBATE = {
  data: INITIAL_DATA,
  progress: ({ recharge, vo, linked, ar }: DataOf<typeof INITIAL_DATA>) => ({
    reached: recharge,
    rewards: vo,
    linked,
    // After a refund the player must reach the amount again.
    taken: ar.filter(amount => amount <= recharge),
  }),
  title: 9100,
};

export const rebate = new TierList({
  ...REBATE,
  id: ActivityIds.Rebate,
  field: 'rebate',
  ctrl: 10080,
  jumps: { 4506: [] },
  event: event('REBATE_ITEM_UPDATE'),
  requests: { rebateGetRewardReq: rewardClaim(2172, 'target', { silent: true }) },
});

/** Rewards for recharging after a merge of servers. */
export const rebateMerge = new TierList({
  ...REBATE,
  id: ActivityIds.RebateMerge,
  field: 'rebateMerge',
  event: event('REBATE_MERGE_ITEM_UPDATE'),
  hide: isPreview,
  requests: { rebateGetRewardReq: rewardClaim(6112, 'target', { silent: true }) },
});

/** Rules of all later rebates, which share their texts. The first one has its own. */
const LATER = { ...REBATE, event: event('REBATE2_ITEM_UPDATE'), title: 9109 };

export const rebate2 = new TierList({
  ...LATER,
  id: ActivityIds.Rebate2,
  field: 'rebate2',
  ctrl: 10081,
  requests: { rebate2GetRewardReq: rewardClaim(2229, 'target', { silent: true }) },
});

export const rebate10096 = new TierList({
  ...LATER,
  id: ActivityIds.rebate10096,
  field: 'rebate10096',
  requests: { rebate3GetRewardReq: rewardClaim(2285, 'target', { silent: true }) },
});

export const rebate10128 = new TierList({
  ...LATER,
  id: ActivityIds.Rebate10128,
  field: 'Rebate10128',
  requests: { rebate3GetRewardReq: rewardClaim(6150, 'target', { silent: true }) },
});
