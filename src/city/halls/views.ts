import { defineModule } from '../../core/module';
import { ExpeditionHallView, ExpeditionMainView, ExpeditionRender } from './expedition';
import { CityTreasureItemRenderer, CityTreasureMainView, CityTreasureView } from './treasure';

export default defineModule({
  views: { UI_Popup_Top: { 40001: { ExpeditionMainView }, 44001: { CityTreasureMainView } } },
  classes: { ExpeditionHallView, ExpeditionRender, CityTreasureView, CityTreasureItemRenderer },
});
