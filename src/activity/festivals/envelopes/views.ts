import { redEnvelop } from './activity';
import { RedEnvelopDropAniView } from './RedEnvelopDropAniView';
import { ReceivedRankView, RedEnvelopMainView, RedEnvelopRankMainView, SentRankView } from './windows';

export default redEnvelop.screens({
  tab: { 20162: { RedEnvelopMainView } },
  popups: { 20164: { RedEnvelopRankMainView } },
  subs: { 20165: { RedEnvelopGetRankView: ReceivedRankView }, 20166: { RedEnvelopSendRankView: SentRankView } },
  views: { UI_Tips: { 20163: { RedEnvelopDropAniView } } },
});
