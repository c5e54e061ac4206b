import { defineModule } from '../../core/module';
import { CampTrialRankAwardView, CampTrialRankLookView, CampTrialRankView } from './board';
import { CampTrialTypeItemRenderer, CampTrialView } from './CampTrialView';
import { CampTrialLevelView } from './levels';

export default defineModule({
  views: {
    UI_Main: { 43200: { CampTrialView } },
    UI_Main_Top: { 43201: { CampTrialLevelView }, 43202: { CampTrialRankView } },
  },
  classes: { CampTrialTypeItemRenderer, CampTrialRankLookView, CampTrialRankAwardView },
});
