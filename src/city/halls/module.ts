import { defineModule } from '../../core/module';
import { ExpeditionConfig } from './ExpeditionConfig';
import { LimitHallCtrl, limitRed } from './limited';

export default defineModule({
  configs: { ExpeditionConfig },
  ctrls: { 10040: LimitHallCtrl },
  jumps: {
    1800: { systems: [24], view: 40001, args: [40002] },
    4600: { systems: [28], view: 43001, args: [43002] },
  },
  reds: { 28: limitRed },
});
