import { ActivityIds } from '../../../common/activity/ActivityConst';
import { seenReport } from '../../../common/activity/define';
import { event } from '../../../core/EventMgr';
import { PackStore } from '../PackStore';
import { PLAIN } from '../plain';

/** Rules of packs whose limits are reset regularly. The activity's time is the time until the next reset. */
const PERIODIC = {
  packs: PLAIN.packs,
  data: {
    ...PLAIN.data,
    /** Whether there is a red dot. Opening the screen removes it. */
    red: 0,
  },
  red: ({ red }: { red: number }): boolean => Boolean(red),
};

export const weekGift = new PackStore({
  ...PERIODIC,
  id: ActivityIds.WeekGift,
  field: 'weekGift',
  ctrl: 10030,
  jumps: { 2400: [] },
  event: event('WEEK_GIFT_UPDATE'),
  requests: { markSeen: seenReport(2268) },
});

export const monthGift = new PackStore({
  ...PERIODIC,
  id: ActivityIds.MonthGift,
  field: 'monthGift',
  ctrl: 10031,
  jumps: { 2500: [] },
  event: event('MONTHGIFT_UPDATE'),
  requests: { markSeen: seenReport(2269) },
});
