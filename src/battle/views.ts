import { defineModule } from '../core/module';
import { BattleModelTestView } from './BattleModelTestView';
import { BattleStartView } from './BattleStartView';
import { BattleStatItemView, BattleStatView } from './BattleStatView';
import { BattleView } from './BattleView';
import { BattleArmorView, BattleHpBarView, TotalHpBarView } from './replay/TrailBar';

export default defineModule({
  views: {
    UI_Main: { 10021: { BattleStartView } },
    Fight: { 10020: { BattleView }, 100200: { BattleModelTestView } },
    UI_Popup_Top: { 10026: { BattleStatView } },
  },
  classes: { BattleHpBarView, BattleArmorView, TotalHpBarView, BattleStatItemView },
});
