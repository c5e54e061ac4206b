import { defineModule } from '../core/module';
import { MainDownView } from './bars/MainDownView';
import { MainTopView } from './bars/MainTopView';
import { CityFight } from './CityFight';
import { CityView } from './CityView';
import { CityActItemRenderer, CityItemRenderer, FeaturesItemRenderer } from './renderers';

export default defineModule({
  views: {
    Fight: { 20100: { CityView } },
    UI_Top: { 20101: { MainDownView }, 20102: { MainTopView } },
  },
  classes: { CityFight, CityItemRenderer, FeaturesItemRenderer, CityActItemRenderer },
});
