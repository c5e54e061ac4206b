import { defineModule } from '../core/module';
import { GuideHand } from './GuideHand';
import { GuideMission } from './GuideMission';
import { GuideTip } from './GuideTip';
import { GuideTipView } from './GuideTipView';
import { GuideView } from './GuideView';

export default defineModule({
  /** Despite its name, `UI_Guild` is the layer of the tutorial. */
  views: { UI_Guild: { 44003: { GuideView }, 44013: { GuideTipView } } },
  /** The city creates the mission panel. The hand is created with the first step. */
  classes: { GuideMission, GuideHand, GuideTip },
});
