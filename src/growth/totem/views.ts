import { defineModule } from '../../core/module';
import { TotemMainView } from './TotemMainView';
import { TotemSelectItemRenderer } from './TotemSelectItemRenderer';

export default defineModule({
  views: { UI_Main: { 46100: { TotemMainView } } },
  classes: { TotemSelectItemRenderer },
});
