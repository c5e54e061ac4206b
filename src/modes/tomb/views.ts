import { defineModule } from '../../core/module';
import { TombChallengePopView, TombItemUseView } from './fights';
import { TombBuffView, TombRankView, TombStoreView, TombTargetRewardView } from './store';
import { TombEventPopView } from './TombEventPopView';
import { TombHeroSelectView } from './TombHeroSelectView';
import { TombMainButtonView, TombMainView } from './TombMainView';
import { TombTurntableView } from './TombTurntableView';

export default defineModule({
  views: {
    UI_Popup_Top: { 40900: { TombHeroSelectView } },
    UI_Main_Pop: { 40901: { TombMainView } },
    UI_Main_Top: {
      40902: { TombTargetRewardView },
      40903: { TombStoreView },
      40904: { TombBuffView },
      40905: { TombChallengePopView },
      40906: { TombItemUseView },
      40907: { TombEventPopView },
      40908: { TombTurntableView },
      40909: { TombRankView },
    },
  },
  classes: { TombMainButtonView },
});
