import { defineModule } from '../core/module';
import { GuideMission } from './GuideMission';
import { GuideTipView } from './GuideTipView';

export default defineModule({
  views: { UI_Guild: { 44013: { GuideTipView } } },
  /** The city shows it while there is a main task. */
  classes: { GuideMission },
});
