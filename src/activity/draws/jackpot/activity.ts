import { ActivityIds } from '../../../common/activity/ActivityConst';
import { event } from '../../../core/EventMgr';
import { JackpotDraw } from '../JackpotDraw';

/** Draws for one of several generals. */
export const act10091 = new JackpotDraw({
  id: ActivityIds.act10091,
  field: 'act10091',
  ctrl: 10128,
  jumps: { 4543: [] },
  event: event('ACT10091_UPDATE'),
  types: [2270, 2271, 2272, 2273, 2274],
  seen: 2276,
  toast: 18113,
});
