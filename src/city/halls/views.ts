import { defineModule } from '../../core/module';
import { ExpeditionHallView, ExpeditionMainView, ExpeditionRender } from './expedition';
import { LimitHallRankItemRenderer, LimitHallRankView, LimitHallView, LimitMainView, LimitRender } from './limit';
import { CityTreasureItemRenderer, CityTreasureMainView, CityTreasureView } from './treasure';

export default defineModule({
  views: {
    UI_Popup_Top: {
      40001: { ExpeditionMainView },
      43001: { LimitMainView },
      44001: { CityTreasureMainView },
      44012: { LimitHallRankView },
    },
  },
  classes: {
    ExpeditionHallView,
    ExpeditionRender,
    CityTreasureView,
    CityTreasureItemRenderer,
    LimitHallView,
    LimitRender,
    LimitHallRankItemRenderer,
  },
});
