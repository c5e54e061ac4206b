import { defineModule } from '../../core/module';
import { BoundaryItemRenderer, BoundaryMainView } from './BoundaryMainView';

export default defineModule({
  views: { UI_Main: { 48400: { BoundaryMainView } } },
  classes: { BoundaryItemRenderer },
});
