import { defineModule } from '../../core/module';
import { ShadowRankView, ShadowRewardView, ShadowSelectView } from './checkpoints';
import { ShadowView } from './ShadowView';

export default defineModule({
  views: {
    UI_Main_Top: { 52200: { ShadowView } },
    UI_Popup_Top: {
      52201: { ShadowRankView },
      52202: { ShadowRewardView },
      52203: { ShadowSelectView },
    },
  },
});
