import { defineModule } from '../../core/module';
import { BattlePvailionModel } from './BattlePvailionModel';
import { PavilionFightView } from './PavilionFightView';
import { PavilionRewardView } from './PavilionRewardView';
import { PavilionView } from './PavilionView';

export default defineModule({
  views: { UI_Popup_Top: { 49600: { PavilionView }, 49601: { PavilionFightView }, 49602: { PavilionRewardView } } },
  // `yp` is the checkpoint: its storey, and its number there.
  fightPanels: { 26: ({ yp }) => yp && new BattlePvailionModel().setData(yp.k, yp.v) },
});
