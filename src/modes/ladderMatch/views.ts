import { defineModule } from '../../core/module';
import { MatchRankView, MatchRecordView } from './boards';
import { MatchMainView } from './MatchMainView';
import { MatchShowView } from './MatchShowView';
import { MatchRewardJjView, MatchRewardJsView, MatchRewardMainView, MatchRewardWzView } from './rewards';

export default defineModule({
  views: {
    UI_Main: { 47400: { MatchMainView } },
    UI_Popup_Top: {
      47401: { MatchRewardMainView },
      47405: { MatchRecordView },
      47406: { MatchShowView },
      47407: { MatchRankView },
    },
  },
  classes: { MatchRewardJsView, MatchRewardJjView, MatchRewardWzView },
});
