import { frontGift } from './activity';
import { FrontGiftMainView } from './FrontGiftMainView';
import { FrontGiftSelectView } from './FrontGiftSelectView';

export default frontGift.screens({
  tab: { 50200: { FrontGiftMainView } },
  popups: { 50201: { FrontGiftSelectView } },
});
