import { defineModule } from '../../core/module';
import { BusinessExchangeView } from './BusinessExchangeView';

export default defineModule({
  views: { UI_Popup_Top: { 20112: { BusinessExchangeView } } },
  jumps: { 1600: { systems: [16], view: 20112 } },
});
