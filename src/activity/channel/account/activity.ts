import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { merged } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { Feature, platform } from '../../../start/platform';

/** A reward for players who follow the channel's official account. */
export const subscribeGift = new Activity({
  id: ActivityIds.subscribeGift,
  field: 'subscribeGift',
  ctrl: 10050,
  event: event('SUBSCRIBE_GIFT_UPDATE'),
  data: {
    take: false as boolean | number,
    reward: [] as KV[],
    /** Whether the host has reported since the login that the player follows the account. Only the client sets it. */
    sub: merged(false, old => old),
  },
  red: ({ sub, take }) => sub && !take,
  hide: () => !platform.checkFuncON(Feature.followReward),
  requests: { subscribeGiftRewardReq: { type: 2167, body: () => ({}), silent: true } },
});
