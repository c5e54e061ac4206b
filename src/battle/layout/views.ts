import { defineModule } from '../../core/module';
import { BattleLayoutHeroChallengeView } from './BattleLayoutHeroChallengeView';
import { BattleKlostkiLayoutView, BattleLayoutBaZhenTuView, BattleLayoutView } from './BattleLayoutView';
import { GeneralsLayoutView } from './GeneralsLayoutView';
import { RestrainDescView } from './RestrainDescView';
import { SelectBattleGeneralsView, SelectBattleHeroChallengeView } from './SelectBattleGeneralsView';
import { EnemyGenertrainsModel, MyGenertrainsModel } from './slots';

export default defineModule({
  views: {
    Fight: {
      10022: { GeneralsLayoutView },
      10024: { BattleLayoutView },
      10027: { BattleLayoutBaZhenTuView },
      10028: { BattleKlostkiLayoutView },
      10029: { BattleLayoutHeroChallengeView },
    },
    UI_Popup_Top: {
      10023: { SelectBattleGeneralsView },
      10025: { RestrainDescView },
      10030: { SelectBattleHeroChallengeView },
    },
  },
  // Despite their names, these are components.
  classes: { MyGenertrainsModel, EnemyGenertrainsModel },
  jumps: { 400: { view: 10022 } },
});
