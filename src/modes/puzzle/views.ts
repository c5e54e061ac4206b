import { defineModule } from '../../core/module';
import { KlotskiGameView } from './map';
import { FIGHT } from './mode';
import { KlotskiBattleRecruitView, KlotskiEnterView, KlotskiRecruitView } from './offers';
import {
  KlotskiBossView,
  KlotskiDetailsView,
  KlotskiDiffcultLevelView,
  KlotskiShopView,
  KlotskiTipsView,
  KlotskiToolView,
} from './popups';
import { lineUpRule } from './rules';

export default defineModule({
  views: {
    UI_Main: {
      46301: { KlotskiEnterView },
      46302: { KlotskiGameView },
      46309: { KlotskiRecruitView },
      46311: { KlotskiBattleRecruitView },
    },
    UI_Popup_Top: {
      46303: { KlotskiDetailsView },
      46304: { KlotskiShopView },
      46305: { KlotskiTipsView },
      46306: { KlotskiToolView },
      46308: { KlotskiDiffcultLevelView },
      46310: { KlotskiBossView },
    },
  },
  layoutRules: { [FIGHT]: lineUpRule },
});
