import { unfold } from './activity';
import { UnfoldRewardItemRenderer } from './card';
import { UnfoldMainView } from './UnfoldMainView';
import { UnfoldRankMainView, UnfoldSelectMainView } from './windows';

export default unfold.screens({
  tab: { 46608: { UnfoldMainView } },
  popups: { 46609: { UnfoldSelectMainView }, 46610: { UnfoldRankMainView } },
  classes: { UnfoldRewardItemRenderer },
});
