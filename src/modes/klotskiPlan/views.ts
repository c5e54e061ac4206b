import { PlanBuyView, PlanView } from '../../common/plan/PlanView';
import { defineModule } from '../../core/module';
import { klotskiPlan } from './mode';

class KloRePlaneView extends PlanView {
  protected readonly plan = klotskiPlan;
}

class KloBuyView extends PlanBuyView {
  protected readonly plan = klotskiPlan;
}

export default defineModule({ views: { UI_Popup_Top: { 46400: { KloRePlaneView }, 46401: { KloBuyView } } } });
