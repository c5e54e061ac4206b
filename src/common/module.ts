import { defineModule } from '../core/module';
import { AvatarScoreView } from './AvatarScoreView';
import { CommCtrl } from './CommCtrl';
import { CommonShowTip } from './CommonShowTip';
import { CommonTipView } from './CommonTipView';
import { ExpExchangeView } from './ExpExchangeView';
import { HelpView } from './HelpView';
import { CommGetItemView } from './settlement/CommGetItemView';
import { SettlementIndianaView, SettlementNormalView, SettlementSweepView } from './settlement/rewards';
import { TipsConfig } from './TipsConfig';

export default defineModule({
  configs: { TipsConfig },
  ctrls: { 10001: CommCtrl },
  classes: {
    CommonTipView,
    HelpView,
    CommonShowTip,
    CommGetItemView,
    AvatarScoreView,
    ExpExchangeView,
    SettlementNormalView,
    SettlementSweepView,
    SettlementIndianaView,
  },
});
