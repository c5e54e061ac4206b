import { defineModule } from '../../core/module';
import { KlotskiGeneralsView } from './company';
import {
  KlotskiGeneralsDetailsView,
  KlotskiGeneralsDetailsView1,
  KlotskiGeneralsDetailsView2,
  KlotskiStarUpView,
} from './details';
import { KlotskiGameView } from './map';
import { FIGHT_TYPE } from './mode';
import { KlotskiBattleRecruitView, KlotskiEnterView, KlotskiRecruitView } from './offers';
import {
  KlotskiBossView,
  KlotskiDetailsView,
  KlotskiDiffcultLevelView,
  KlotskiShopView,
  KlotskiTipsView,
  KlotskiToolView,
} from './popups';
import { KlotskiAwardView, KlotskiLookRankView, KlotskiRankView } from './ranking';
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
      46307: { KlotskiGeneralsView },
      46308: { KlotskiDiffcultLevelView },
      46310: { KlotskiBossView },
      46312: { KlotskiLookRankView },
      46315: { KlotskiGeneralsDetailsView },
      46316: { KlotskiGeneralsDetailsView1 },
      46317: { KlotskiGeneralsDetailsView2 },
      46318: { KlotskiStarUpView },
    },
  },
  classes: { KlotskiRankView, KlotskiAwardView },
  layoutRules: { [FIGHT_TYPE]: lineUpRule },
});
