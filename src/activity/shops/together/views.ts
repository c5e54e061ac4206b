import { swornBrothers } from './activity';
import {
  SwornBrothersGoodsMainView,
  SwornBrothersJoinMainView,
  SwornBrothersMainView,
  SwornBrothersMyOrderMainView,
  SwornBrothersOrderMainView,
} from './SwornBrothersMainView';
import { SwornBrothersTeamMainView } from './SwornBrothersTeamMainView';

export default swornBrothers.screens({
  tab: { 46500: { SwornBrothersMainView } },
  subs: {
    46501: { SwornBrothersGoodsMainView },
    46502: { SwornBrothersOrderMainView },
    46503: { SwornBrothersMyOrderMainView },
  },
  popups: { 46504: { SwornBrothersJoinMainView }, 46505: { SwornBrothersTeamMainView } },
});
