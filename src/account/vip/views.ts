import { defineModule } from '../../core/module';
import { GfitForVipView } from './GfitForVipView';
import { VipMainView } from './VipMainView';

export default defineModule({
  views: { UI_Main: { 41600: { VipMainView } }, UI_Popup_Top: { 41601: { GfitForVipView } } },
});
