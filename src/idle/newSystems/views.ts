import { defineModule } from '../../core/module';
import { NewSystemOpenComponent } from './NewSystemOpenComponent';
import { NewSystemOpenGetView } from './NewSystemOpenGetView';
import { NewSystemOpenTipsView } from './NewSystemOpenTipsView';

export default defineModule({
  views: { UI_Popup_Top: { 46200: { NewSystemOpenTipsView }, 46201: { NewSystemOpenGetView } } },
  classes: { NewSystemOpenComponent },
});
