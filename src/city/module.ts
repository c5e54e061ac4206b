import { defineModule } from '../core/module';
import { CityCtrl } from './CityCtrl';
import { CityFight } from './CityFight';
import { CityView } from './CityView';
import { CityActItemRenderer, CityItemRenderer, FeaturesItemRenderer } from './renderers';

export default defineModule({
  ctrls: { 10002: CityCtrl },
  classes: { CityView, CityFight, CityItemRenderer, FeaturesItemRenderer, CityActItemRenderer },
});
