import { defineModule } from '../../core/module';
import { EnterNewAreasLvUpView, EnterNewAreasMainView, EnterNewAreasMsgView, EnterNewAreasStarUpView } from './screens';

export default defineModule({
  views: { UI_Popup_Top: { 51600: { EnterNewAreasMainView }, 51603: { EnterNewAreasMsgView } } },
  classes: { EnterNewAreasLvUpView, EnterNewAreasStarUpView },
});
