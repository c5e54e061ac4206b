import { ActivityIds } from '../../../common/activity/ActivityConst';
import { isFirstLoginToday, rewardClaim, seenReport } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { fieldAt } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { RECHARGE_JUMP } from '../../../ui';
import { TierList } from '../TierList';

/** Rewards for recharging during the release of a new version of the game. */
export const dailyRecharge = new TierList({
  id: ActivityIds.DailyRecharge,
  field: 'dailyrecharge',
  ctrl: 10101,
  jumps: { 4902: [] },
  event: event('DAILYRECHARGE_UPDATE'),
  /** Amount recharged, and the amounts whose rewards have been claimed. */
  data: { recharge: 0, ar: [] as number[], vo: fieldAt<Record<string, KV[]>>('vo.register', {}) },
  progress: ({ recharge, ar, vo }) => ({ reached: recharge, taken: ar, rewards: vo, linked: RECHARGE_JUMP }),
  title: 12704,
  redUntilSeen: isFirstLoginToday,
  requests: { getRe: rewardClaim(2220, 'target', { silent: true }) },
});

/** Rewards for recharging on a single day. */
export const usualRecharge = new TierList({
  id: ActivityIds.usualRecharge,
  field: 'usualRecharge',
  event: event('DAILY_RECHARGE2_REWARD'),
  data: {
    /** Amount recharged today, and the amounts whose rewards have been claimed. */
    recharge: 0,
    ar: [] as number[],
    vo: fieldAt<Record<string, KV[]>>('vo.register', {}),
    /** Target of the link for recharging. */
    l: 0 as number | string,
    /** Whether there is something new since the player last opened the screen. */
    r: 0 as number | boolean,
  },
  progress: ({ recharge, ar, vo, l }) => ({ reached: recharge, taken: ar, rewards: vo, linked: l }),
  title: 20704,
  red: ({ r }) => Boolean(r),
  // Unclaimed rewards keep the red dot on, even after the player has opened the screen.
  isUnseen: ({ r }) => Boolean(r),
  requests: {
    markSeen: seenReport(6123),
    dailyRecharge2RewardReq: rewardClaim(6122, 'target'),
  },
});
