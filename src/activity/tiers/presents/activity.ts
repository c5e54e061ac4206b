import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/GameUtils';
import { RewardState } from '../../../ui';
import { ActivityIds } from '../../framework/ActivityConst';
import { Activity, type Entry } from '../../framework/define';
import { claimState } from '../../framework/tasks';

const VIEW = 20128;

const KEYS = {
  /** How much counts by now, and how much is asked for. */
  gold: 0,
  req: 0,
  take: false as boolean | number,
  reward: [] as KV[],
};

export const presentState = ({ gold, req, take }: Entry<typeof KEYS>): RewardState =>
  claimState(req && req <= gold, take);

/** One present for an amount; with it the activity is done. */
export const gifyToday = new Activity({
  id: ActivityIds.gifyToday,
  field: 'gifyToday',
  ctrl: 10044,
  event: event('DAILY_GIFT_REWARD'),
  keys: KEYS,
  red: entry => presentState(entry) === RewardState.CAN_GET,
  hide: ({ take }) => Boolean(take),
  requests: { drawReq: { type: 2143, body: () => ({}), lock: true, then: () => App.ViewMgr.close(VIEW) } },
});
