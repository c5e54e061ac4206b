import { defineModule } from '../../core/module';
import { RankMainView } from './RankMainView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      31201: { RankMainView },
    },
  },
});
