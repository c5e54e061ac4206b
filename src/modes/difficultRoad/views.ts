import { defineModule } from '../../core/module';
import { DiffcultAwardPreView, DiffcultRankView } from './board';
import { DiffcultRoadView } from './DiffcultRoadView';
import { CheckPointPreView, DiffcultCheckpointItemRenderer } from './stations';

export default defineModule({
  views: {
    UI_Main: { 42001: { DiffcultRoadView } },
    UI_Popup_Top: {
      42002: { CheckPointPreView },
      42000: { DiffcultAwardPreView },
      41703: { DiffcultRankView },
    },
  },
  classes: { DiffcultCheckpointItemRenderer },
});
