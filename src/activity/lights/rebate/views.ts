import { premiumRebate } from './activity';
import { PremiumRebateItemRenderer, PremiumRebateMainView, PremiumRebateRewardItemRenderer } from './RebateView';

export default premiumRebate.screens({
  tab: { 46002: { PremiumRebateMainView } },
  classes: { PremiumRebateRewardItemRenderer, PremiumRebateItemRenderer },
});
