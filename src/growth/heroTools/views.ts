import { defineModule } from '../../core/module';
import { HeroToolDetails2View, HeroToolDetailsView } from './details';
import { HeroToolUpgradeView } from './HeroToolUpgradeView';
import { HeroToolBagView, HeroToolListView, HeroToolResolveView } from './lists';

export default defineModule({
  views: {
    UI_Popup_Top: {
      43300: { HeroToolDetailsView },
      43301: { HeroToolUpgradeView },
      43302: { HeroToolListView },
      43303: { HeroToolDetails2View },
    },
  },
  /** Pages of the list window. */
  classes: { HeroToolBagView, HeroToolResolveView },
});
