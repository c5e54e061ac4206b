import { ActivityIds } from '../../../common/activity/ActivityConst';
import { ActivityUtil } from '../../../common/activity/ActivityUtil';
import { ENDED } from '../../../common/activity/ActivityVo';
import { Activity, isFirstLoginToday } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { fieldAt, timeLeft } from '../../../core/fields';
import { defineModule } from '../../../core/module';

/** A currency that drops in normal play. Its own shop stays open until the activity is removed. */
export const activityDrop = new Activity({
  id: ActivityIds.ActivityDrop,
  field: 'activityDrop',
  ctrl: 10070,
  jumps: { 4505: [] },
  event: event('ACTIVITY_DROP_UPDATE'),
  data: {
    currency: fieldAt('tvo.item', 0, text => Number.parseInt(text, 10)),
    /** Goods that the screen shows, and the id of the shop. */
    show: fieldAt('tvo.show', [] as number[], text => String(text).split(';').map(Number)),
    shop: fieldAt('tvo.shop', 0, Number),
    /** Time until the activity is removed. */
    rms: timeLeft(),
  },
  redUntilSeen: isFirstLoginToday,
});

const isOpen = (): boolean => ActivityUtil.activityCanOpen(ActivityIds.ActivityDrop, false);

/** Returns how many seconds the currency can still be spent. */
export const spendingTimeLeft = (): number => (isOpen() ? activityDrop.data.rms.left() : 0);

export default defineModule({
  trades: { dropsOver: () => isOpen() && activityDrop.data.actState === ENDED },
  itemChanges: { uact: () => activityDrop.model.notify() },
});
