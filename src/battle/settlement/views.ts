import { defineModule } from '../../core/module';
import { FightCommItemView } from './FightCommItemView';
import {
  ActivityBossFightResultView,
  CentralPlainsFailView,
  CentralPlainsWinView,
  Contest32FightResultView,
  FightArenaResultView,
  FightCommFailView,
} from './legacyScreens';
import { SettlementFightFail3View } from './SettlementFightFail3View';
import {
  MatchResulfView,
  PavilionFightWinView,
  SettlementFightFail1View,
  SettlementFightFail2View,
  SettlementFightFail4View,
  SettlementFightFail5View,
  SettlementFightWin1View,
  SettlementFightWin2View,
  SettlementFightWin3View,
  SettlementFightWin4View,
  SettlementFightWin5View,
  SettlementFightWin6View,
  SettlementFightWin7View,
  SettlementFightWin8View,
  SettlementFightWin9View,
} from './screens';

export default defineModule({
  views: {
    UI_Main_Pop: { 40811: { Contest32FightResultView } },
    UI_Popup_Top: {
      10806: { FightCommItemView },
      10807: { FightCommFailView },
      10808: { FightArenaResultView },
      20170: { ActivityBossFightResultView },
      47013: { CentralPlainsFailView },
      47014: { CentralPlainsWinView },
      47203: { SettlementFightWin1View },
      47204: { SettlementFightWin2View },
      47205: { SettlementFightWin3View },
      47206: { SettlementFightWin4View },
      47207: { SettlementFightWin5View },
      47208: { SettlementFightWin6View },
      47209: { SettlementFightFail1View },
      47210: { SettlementFightFail2View },
      47211: { SettlementFightFail3View },
      47212: { SettlementFightWin7View },
      47213: { SettlementFightWin8View },
      47214: { SettlementFightFail4View },
      47215: { SettlementFightWin9View },
      47216: { SettlementFightFail5View },
      47408: { MatchResulfView },
      49603: { PavilionFightWinView },
    },
  },
});
