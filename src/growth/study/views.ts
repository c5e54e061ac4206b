import { defineModule } from '../../core/module';
import { StudyDispatchView } from './StudyDispatchView';
import { StudyPlaneBuyView, StudyPlaneView } from './StudyPlaneView';
import { StudySynthesisView } from './StudySynthesisView';
import { StudyView } from './StudyView';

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
