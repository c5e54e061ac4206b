import { PlanBuyView, PlanView } from '../../common/plan/PlanView';
import { defineModule } from '../../core/module';
import { researchPlan } from './plan';
import { StudyDispatchView } from './StudyDispatchView';
import { StudySynthesisView } from './StudySynthesisView';
import { StudyView } from './StudyView';

class StudyPlaneView extends PlanView {
  protected readonly plan = researchPlan;
}

class StudyPlaneBuyView extends PlanBuyView {
  protected readonly plan = researchPlan;
}

export default defineModule({
  views: {
    UI_Main: { 45900: { StudyView } },
    UI_Popup_Top: {
      45901: { StudyDispatchView },
      45902: { StudyPlaneView },
      45903: { StudyPlaneBuyView },
      45904: { StudySynthesisView },
    },
  },
});
