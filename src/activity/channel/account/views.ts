import { subscribeGift } from './activity';
import { SubscribeGiftMainView } from './SubscribeGiftMainView';
import { SubscribeGiftTipView } from './SubscribeGiftTipView';

export default subscribeGift.screens({
  window: { 20136: { SubscribeGiftMainView } },
  // The player's profile opens this view too, even if the activity does not run.
  views: { UI_Popup_Top: { 20137: { SubscribeGiftTipView } } },
});
