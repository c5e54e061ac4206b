import { Act10104MainView } from './Act10104MainView';
import { Act10104MakeView } from './Act10104MakeView';
import { act10104 } from './activity';
import { Act10104RankReView, Act10104RankView, Act10104ReView } from './pages';

export default act10104.screens({
  tab: { 49900: { Act10104MainView } },
  subs: {
    49901: { Act10104ReView },
    49902: { Act10104RankReView },
    49903: { Act10104RankView },
    49904: { Act10104MakeView },
  },
});
