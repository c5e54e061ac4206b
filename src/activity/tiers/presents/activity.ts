import { ActivityIds } from '../../../common/activity/ActivityConst';
import { Activity, type DataOf } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { event } from '../../../core/EventMgr';
import type { KV } from '../../../core/kv';
import { RewardState } from '../../../ui';
import { claimState } from '../../framework/tasks';

const VIEW = 20128;

const INITIAL_DATA = {
  /** Gold recharged today, and the required amount. */
  gold: 0,
  req: 0,
  /** Whether the reward has been claimed. */
  take: false as boolean | number,
  reward: [] as KV[],
};

export const presentState = ({ gold, req, take }: DataOf<typeof INITIAL_DATA>): RewardState =>
  claimState(req && req <= gold, take);

/** One reward for recharging enough in a day. Claiming the reward ends the activity. */
export const gifyToday = new Activity({
  id: ActivityIds.gifyToday,
  field: 'gifyToday',
  ctrl: 10044,
  event: event('DAILY_GIFT_REWARD'),
  data: INITIAL_DATA,
  red: data => presentState(data) === RewardState.CAN_GET,
  hide: ({ take }) => Boolean(take),
  requests: {
    drawReq: {
      type: 2143,
      body: () => ({}),
      then() {
        gifyToday.model.updateHide();
        App.ViewMgr.close(VIEW);
      },
    },
  },
});
