import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/GameUtils';
import { merged } from '../../../core/keys';
import { platform } from '../../../start/platform';
import { ActivityIds } from '../../framework/ActivityConst';
import { Activity } from '../../framework/define';

const OFFERED = 10005;

/** A reward for who follows the channel's official account. */
export const subscribeGift = new Activity({
  id: ActivityIds.subscribeGift,
  field: 'subscribeGift',
  ctrl: 10050,
  event: event('SUBSCRIBE_GIFT_UPDATE'),
  keys: {
    take: false as boolean | number,
    reward: [] as KV[],
    /** The host has said so since the login; the server does not know it. */
    sub: merged(false, said => said),
  },
  red: ({ sub, take }) => sub && !take,
  hide: () => !platform.checkFuncON(OFFERED),
  requests: { subscribeGiftRewardReq: { type: 2167, body: () => ({}), lock: true, silent: true } },
});
