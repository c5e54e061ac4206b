import { defineModule } from '../../core/module';
import { BattlePassHeroModel } from './BattlePassHeroModel';
import { PassHeroView } from './PassHeroView';
import { PassHeroDailyView, PassHeroRankView, PassHeroRewardView } from './rewards';

export default defineModule({
  views: {
    UI_Main_Top: { 52000: { PassHeroView } },
    UI_Popup_Top: {
      52001: { PassHeroRankView },
      52002: { PassHeroRewardView },
      52003: { PassHeroDailyView },
    },
  },
  // `yp`: the stage that the player fights.
  fightPanels: { 29: ({ yp }) => yp && new BattlePassHeroModel().setData(yp) },
});
