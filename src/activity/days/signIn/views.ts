import { signDaily } from './activity';
import { SignDailyBaseView } from './SignDailyBaseView';
import { SignDailyMainView } from './SignDailyMainView';
import { SignSevenMainView } from './SignSevenMainView';

export default signDaily.screens({
  tab: { 20115: { SignDailyBaseView } },
  subs: { 20141: { SignDailyMainView }, 20142: { SignSevenMainView } },
});
