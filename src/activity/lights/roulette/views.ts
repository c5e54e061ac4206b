import { act10120 } from './activity';
import { Act10120ItemRenderer, Act10120RewardView, Act10120View } from './RouletteView';

export default act10120.screens({
  window: { 51700: { Act10120View } },
  popups: { 51701: { Act10120RewardView } },
  classes: { Act10120ItemRenderer },
});
