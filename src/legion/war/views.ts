import { defineModule } from '../../core/module';
import { UnioBattleRankView, UnioBattleWinView } from './boards';
import { UnioBattleAllServerView } from './UnioBattleAllServerView';
import { UnioBattleApplyView } from './UnioBattleApplyView';
import { UnioBattleCampStateView } from './UnioBattleCampStateView';
import { UnioBattleCurrentView } from './UnioBattleCurrentView';
import { UnioBattleHistroyView } from './UnioBattleHistroyView';
import { UnioBattleMemberView } from './UnioBattleMemberView';
import { UnioBattlePrepareView } from './UnioBattlePrepareView';
import { UnioBattleRankMainView } from './UnioBattleRankMainView';
import { UnioBattleView } from './UnioBattleView';

export default defineModule({
  views: {
    UI_Main_Pop: { 30920: { UnioBattleView } },
    UI_Popup_Top: {
      30921: { UnioBattleCurrentView },
      30922: { UnioBattleCampStateView },
      30923: { UnioBattleHistroyView },
      30926: { UnioBattleMemberView },
      30928: { UnioBattleRankView },
      30931: { UnioBattleWinView },
    },
  },
  classes: { UnioBattleApplyView, UnioBattlePrepareView, UnioBattleAllServerView, UnioBattleRankMainView },
});
