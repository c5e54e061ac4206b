import { Act10091MainView, Act10091RewardItemRenderer, Act10091SelectView, claims } from './Act10091MainView';
import { act10091 } from './activity';

export default act10091.screens({
  tab: { 48800: { Act10091MainView } },
  popups: { 48801: { Act10091SelectView } },
  classes: { Act10091RewardItemRenderer },
  milestoneClaims: [claims],
});
