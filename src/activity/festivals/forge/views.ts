import { Act10123View } from './Act10123View';
import { act10123 } from './activity';
import { Act10123RankMainView, Act10123RankView, Act10123TimeView } from './boards';
import { Act10123RewardView, Act10123SelectView } from './popups';

export default act10123.screens({
  window: { 51800: { Act10123View } },
  subs: { 51804: { Act10123TimeView }, 51805: { Act10123RankView } },
  popups: { 51801: { Act10123SelectView }, 51802: { Act10123RewardView }, 51803: { Act10123RankMainView } },
});
