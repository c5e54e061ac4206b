import { Act10126RewardView, ExpPage, GoldPage } from './Act10126RewardView';
import { Act10126View } from './Act10126View';
import { act10126 } from './activity';

export default act10126.screens({
  tab: { 52600: { Act10126View } },
  popups: { 52601: { Act10126RewardView } },
  subs: { 52603: { Act10126ExpView: ExpPage }, 52602: { Act10126GoldView: GoldPage } },
});
