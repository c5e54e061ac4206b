import { defineModule } from '../../core/module';
import { FarmGrainSelectItemRenderer, FarmGrainSelectView } from './FarmGrainSelectView';
import { FarmGrainView } from './FarmGrainView';
import { FarmInfView } from './FarmInfView';
import { FarmInviteView } from './FarmInviteView';
import { FarmListItemRenderer, FarmListView } from './FarmListView';
import { FarmMainView } from './FarmMainView';
import { FarmManureView } from './FarmManureView';
import { FarmRecordView } from './FarmRecordView';
import { FarmSeedView } from './FarmSeedView';
import { FarmSelfView } from './FarmSelfView';
import { FarmStewardView } from './FarmStewardView';
import { FarmSumCell, FarmSumView } from './FarmSumView';
import { FarmTipView } from './FarmTipView';
import { FarmOfferItem, FarmStewardItemRenderer } from './offers';

export default defineModule({
  views: {
    UI_Popup_Top: {
      48500: { FarmMainView },
      48504: { FarmRecordView },
      48505: { FarmInviteView },
      48506: { FarmTipView },
      48508: { FarmInfView },
      48509: { FarmGrainSelectView },
      48510: { FarmSumView },
      48511: { FarmSeedView },
      48512: { FarmManureView },
      48513: { FarmStewardView },
    },
  },
  classes: {
    FarmSelfView,
    FarmListView,
    FarmGrainView,
    FarmListItemRenderer,
    FarmGrainSelectItemRenderer,
    FarmSumCell,
    FarmOfferItem,
    FarmStewardItemRenderer,
  },
});
