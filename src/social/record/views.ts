import { defineModule } from '../../core/module';
import { RecordCollectView } from './RecordCollectView';
import { RecordDetailView } from './RecordDetailView';
import { RecordHeadItemRenderer } from './RecordItemRenderer';
import { RecordMainView } from './RecordMainView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      48000: { RecordMainView },
      48001: { RecordCollectView },
      48002: { RecordDetailView },
    },
  },
  classes: { RecordHeadItemRenderer },
});
