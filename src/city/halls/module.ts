import { defineModule } from '../../core/module';
import { EXPEDITION_HALL, TIMED_HALL } from '../../core/views/screens';
import { ExpeditionConfig } from './ExpeditionConfig';
import { LimitHallCtrl, limitRed } from './limited';

export default defineModule({
  configs: { ExpeditionConfig },
  ctrls: { 10040: LimitHallCtrl },
  jumps: {
    1800: { systems: [24], view: EXPEDITION_HALL, args: [40002] },
    4600: { systems: [28], view: TIMED_HALL, args: [43002] },
  },
  reds: { 28: limitRed },
});
