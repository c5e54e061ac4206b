import { defineModule } from '../core/module';
import { UnioCreateView, UnioEnterView } from './LegionForm';
import { UnioAppleListView } from './UnioAppleListView';
import { UnioChangeNameView } from './UnioChangeNameView';
import { UnioCommonTipsView } from './UnioCommonTipsView';
import { UnioInfoView } from './UnioInfoView';
import { UnioListView } from './UnioListView';
import { UnioManangeView } from './UnioManangeView';
import { UnioMemberListView } from './UnioMemberListView';
import { UnioSetNoticeView } from './UnioSetNoticeView';
import { UnioSetPostView } from './UnioSetPostView';
import { UnioTipView } from './UnioTipView';
import { UnioView } from './UnioView';

export default defineModule({
  views: {
    UI_Main: { 30900: { UnioView } },
    UI_Popup_Top: {
      30901: { UnioListView },
      30902: { UnioCreateView },
      30903: { UnioAppleListView },
      30904: { UnioChangeNameView },
      30905: { UnioManangeView },
      30906: { UnioEnterView },
      30907: { UnioMemberListView },
      30908: { UnioSetNoticeView },
      30909: { UnioSetPostView },
      30910: { UnioInfoView },
      30914: { UnioCommonTipsView },
      30927: { UnioTipView },
    },
  },
});
