import { defineModule } from '../../core/module';
import { OfficerFightTipView, OfficerFightView } from './fights';
import { OfficerAttrView, OfficerLvTipView, OfficerLvView, OfficerMainView } from './levels';
import { OfficerRDayView, OfficerRLvUpView, OfficerRMainView } from './rewards';

export default defineModule({
  views: {
    UI_Main_Top: { 52100: { OfficerMainView } },
    UI_Popup_Top: {
      52103: { OfficerFightTipView },
      52104: { OfficerRMainView },
      52107: { OfficerAttrView },
      52108: { OfficerLvTipView },
    },
  },
  classes: { OfficerLvView, OfficerFightView, OfficerRDayView, OfficerRLvUpView },
});
