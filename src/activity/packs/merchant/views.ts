import { merchant } from './activity';
import {
  TheSlikRoad1View,
  TheSlikRoad2View,
  TheSlikRoad3View,
  TheSlikRoadTipView,
  TheSlikRoadView,
} from './TheSlikRoadView';

export default merchant.screens({
  window: { 47300: { TheSlikRoadView } },
  layer: 'UI_Main_Top',
  subs: { 47302: { TheSlikRoad1View }, 47303: { TheSlikRoad2View }, 47304: { TheSlikRoad3View } },
  popups: { 47301: { TheSlikRoadTipView } },
});
