import { defineModule } from '../core/module';
import { GuideConfig } from './GuideConfig';
import { GuideCtrl } from './GuideCtrl';
import { GuideModel } from './GuideModel';
import { GuideUtil } from './GuideUtil';

/**
 * The tutorial. `tables.ts` defines its missions and their steps. `GuideCtrl` selects the next step, `Pointer` finds its
 * target and keeps the hand there, and `GuideHand` passes taps on to the target. The next step begins after this tap,
 * or later if `triggers.ts` lists the step. After the first missions, the panel `GuideMission` shows the main task, and
 * the hand only gives advice, mostly to idle players (`idleGuide.ts`).
 */
export default defineModule({
  configs: { GuideConfig },
  ctrls: { 10067: GuideCtrl },
  models: { guide: GuideModel },
  jumps: { 201: { run: () => GuideUtil.NAVIGATION_MISSION_VIEW?.followMission() } },
});
