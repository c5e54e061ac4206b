import { redEnvelop } from './activity';
import { RedEnvelopDropAniView } from './RedEnvelopDropAniView';
import { Getters, RedEnvelopMainView, RedEnvelopRankMainView, Senders } from './windows';

export default redEnvelop.screens({
  tab: { 20162: { RedEnvelopMainView } },
  popups: { 20164: { RedEnvelopRankMainView } },
  subs: { 20165: { RedEnvelopGetRankView: Getters }, 20166: { RedEnvelopSendRankView: Senders } },
  views: { UI_Tips: { 20163: { RedEnvelopDropAniView } } },
});
