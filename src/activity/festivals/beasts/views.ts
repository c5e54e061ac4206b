import { Act10124RankItemRenderer, Act10124ShowView } from './Act10124ShowView';
import { Act10124ItemRenderer, Act10124View } from './Act10124View';
import { act10124 } from './activity';

export default act10124.screens({
  tab: { 52400: { Act10124View } },
  popups: { 52401: { Act10124ShowView } },
  classes: { Act10124ItemRenderer, Act10124RankItemRenderer },
});
