import { defineModule } from '../core/module';
import { GuideConfig } from './GuideConfig';
import { GuideCtrl } from './GuideCtrl';
import { GuideModel } from './GuideModel';
import { GuideUtil } from './GuideUtil';

export default defineModule({
  configs: { GuideConfig },
  ctrls: { 10067: GuideCtrl },
  models: { guide: GuideModel },
  jumps: { 201: { run: () => GuideUtil.NAVIGATION_MISSION_VIEW?.followMission() } },
});
