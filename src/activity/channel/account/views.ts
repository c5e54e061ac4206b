import { subscribeGift } from './activity';
import { SubscribeGiftMainView } from './SubscribeGiftMainView';
import { SubscribeGiftTipView } from './SubscribeGiftTipView';

export default subscribeGift.screens({
  window: { 20136: { SubscribeGiftMainView } },
  // The player's own page leads there too, whether the activity runs or not.
  views: { UI_Popup_Top: { 20137: { SubscribeGiftTipView } } },
});
