import { event } from '../../../core/EventMgr';
import { at, timeLeft } from '../../../core/keys';
import { defineModule } from '../../../core/module';
import { ActivityIds } from '../../framework/ActivityConst';
import { ActivityUtil } from '../../framework/ActivityUtil';
import { ENDED } from '../../framework/ActivityVo';
import { Activity, firstToday } from '../../framework/define';

/** A currency that is found in play, and spent in a shop of its own until the activity is taken away. */
export const activityDrop = new Activity({
  id: ActivityIds.ActivityDrop,
  field: 'activityDrop',
  ctrl: 10070,
  jumps: { 4505: [] },
  event: event('ACTIVITY_DROP_UPDATE'),
  keys: {
    currency: at('tvo.item', 0, text => Number.parseInt(text, 10)),
    /** What the shop has that is worth a look, and which shop. */
    show: at('tvo.show', [] as number[], text => String(text).split(';').map(Number)),
    shop: at('tvo.shop', 0, Number),
    /** Until it is taken away. */
    rms: timeLeft(),
  },
  fresh: firstToday,
});

const opens = (): boolean => ActivityUtil.activityCanOpen(ActivityIds.ActivityDrop, false);

/** Seconds in which what was found can still be spent. */
export const spendingTime = (): number => (opens() ? activityDrop.entry.rms.left() : 0);

export default defineModule({
  trades: { dropsOver: () => opens() && activityDrop.entry.actState === ENDED },
  itemChanges: { uact: () => activityDrop.model.notify() },
});
