import { defineModule } from '../../core/module';
import { ExpeditionConfig } from './ExpeditionConfig';
import { ExpeditionCtrl, ExpeditionHallView, ExpeditionMainView, ExpeditionRender } from './expedition';
import { CityTreasureCtrl, CityTreasureItemRenderer, CityTreasureMainView, CityTreasureView } from './treasure';

export default defineModule({
  configs: { ExpeditionConfig },
  ctrls: { 10019: ExpeditionCtrl, 10066: CityTreasureCtrl },
  classes: {
    ExpeditionMainView,
    ExpeditionHallView,
    ExpeditionRender,
    CityTreasureMainView,
    CityTreasureView,
    CityTreasureItemRenderer,
  },
  jumps: { 1800: { system: 24, view: 40001 } },
});
