import { defineModule } from '../../core/module';
import { ShopMainView } from './ShopMainView';

export default defineModule({ views: { UI_Popup_Top: { 41300: { ShopMainView } } } });
