import { defineModule } from '../core/module';
import { CommCtrl } from './CommCtrl';
import { TipsConfig } from './TipsConfig';

export default defineModule({
  configs: { TipsConfig },
  ctrls: { 10001: CommCtrl },
});
