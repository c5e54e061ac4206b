import { laTombola } from './activity';
import { LaTombolaMainView, LaTombolaView } from './LaTombolaView';
import { LaTombolaLuckyPriceView, LaTombolaRankAwardView, LaTombolaRankView } from './lists';
import { LaTombolaOneView, LaTombolaReportView, LaTombolaTenView } from './tickets';

export default laTombola.screens({
  tab: { 47500: { LaTombolaMainView } },
  classes: { LaTombolaView, LaTombolaLuckyPriceView, LaTombolaRankView, LaTombolaRankAwardView },
  popups: { 47505: { LaTombolaOneView }, 47506: { LaTombolaTenView }, 47507: { LaTombolaReportView } },
});
