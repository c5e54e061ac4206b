import { defineModule } from '../../core/module';
import { RankMainView } from './RankMainView';
import { RankShareView } from './RankShareView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      31201: { RankMainView },
      31202: { RankShareView },
    },
  },
});
