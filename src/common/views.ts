import { defineModule } from '../core/module';
import { AvatarScoreView } from './AvatarScoreView';
import { CommonShowTip } from './CommonShowTip';
import { CommonTipView } from './CommonTipView';
import { ExpExchangeView } from './ExpExchangeView';
import { HelpView } from './HelpView';
import { CommGetItemView } from './settlement/CommGetItemView';
import { SettlementIndianaView } from './settlement/SettlementIndianaView';
import { SettlementNormalView } from './settlement/SettlementNormalView';
import { SettlementSweepView } from './settlement/SettlementSweepView';

export default defineModule({
  views: {
    UI_Popup_Top: {
      10801: { HelpView },
      10802: { CommonTipView },
      10804: { ExpExchangeView },
      10805: { CommGetItemView },
      10811: { AvatarScoreView },
      10812: { CommonShowTip },
      47200: { SettlementSweepView },
      47201: { SettlementIndianaView },
      47202: { SettlementNormalView },
    },
  },
});
