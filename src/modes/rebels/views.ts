import { defineModule } from '../../core/module';
import {
  RebelInvadePreView,
  RebelInvadeRankHarmView,
  RebelInvadeRankMainView,
  RebelInvadeRankRewardChallengeView,
  RebelInvadeRankRewardHarmView,
  RebelInvadeRankRewardKillView,
  RebelInvadeRankRewardMainView,
  RebelInvadeRecordMainView,
  RebelInvadeRecordOwnView,
  RebelInvadeRecordTotalView,
} from './boards';
import { RebelInvadeMainView } from './RebelInvadeMainView';
import { RebelInvadeStrategyView } from './RebelInvadeStrategyView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      49000: { RebelInvadeMainView },
      49001: { RebelInvadeRankMainView },
      49003: { RebelInvadeRankRewardMainView },
      49007: { RebelInvadePreView },
      49008: { RebelInvadeRecordMainView },
      49011: { RebelInvadeStrategyView },
    },
  },
  classes: {
    RebelInvadeRankHarmView,
    RebelInvadeRankRewardChallengeView,
    RebelInvadeRankRewardHarmView,
    RebelInvadeRankRewardKillView,
    RebelInvadeRecordTotalView,
    RebelInvadeRecordOwnView,
  },
});
