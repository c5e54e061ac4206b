import { BaZhenTuMapView } from './MapView';
import { maze } from './mode';
import { BaZhenTuChangeView, BaZhenTuMonsterLayout, BaZhenTuOtherView, BaZhenTuRankView } from './popups';

export default maze.screens({
  window: { 45400: { BaZhenTuMapView } },
  popups: {
    45401: { BaZhenTuRankView },
    45402: { BaZhenTuOtherView },
    45403: { BaZhenTuMonsterLayout },
    45404: { BaZhenTuChangeView },
  },
});
