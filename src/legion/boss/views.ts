import { defineModule } from '../../core/module';
import { UnioBossMemberRankView, UnioBossRankView } from './boards';
import { UnioBossSkillLevelTipView, UnioBossSkillTipView } from './tips';
import { UnioBossPreView } from './UnioBossPreView';
import { UnioBossView } from './UnioBossView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      43500: { UnioBossView },
      43501: { UnioBossRankView },
      43502: { UnioBossPreView },
      43503: { UnioBossSkillLevelTipView },
      43504: { UnioBossSkillTipView },
      43505: { UnioBossMemberRankView },
    },
  },
});
