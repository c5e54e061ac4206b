import { act10121 } from './activity';
import {
  Act10121MainItemRenderer,
  Act10121MainSItemRenderer,
  Act10121MainTItemRenderer,
  Act10121MainView,
  Act10121SelectView,
} from './WishesView';

export default act10121.screens({
  window: { 51500: { Act10121MainView } },
  popups: { 51501: { Act10121SelectView } },
  classes: { Act10121MainItemRenderer, Act10121MainSItemRenderer, Act10121MainTItemRenderer },
});
