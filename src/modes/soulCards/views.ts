import { defineModule } from '../../core/module';
import { HeroSoulCatalogAchieveView } from './achievements';
import { HeroSoulCatalogArrayView, HeroSoulCatalogAttrView, HeroSoulCatalogMainView } from './decks';
import { HeroSoulCatalogAskGiveView, HeroSoulCatalogGiveView, HeroSoulCatalogSettingView } from './gifts';
import { HeroSoulCatalogMergeCardView } from './merge';

export default defineModule({
  views: {
    UI_Popup_Top: {
      51100: { HeroSoulCatalogMainView },
      51103: { HeroSoulCatalogMergeCardView },
      51104: { HeroSoulCatalogAskGiveView },
      51105: { HeroSoulCatalogSettingView },
      51106: { HeroSoulCatalogAttrView },
      51107: { HeroSoulCatalogGiveView },
    },
  },
  classes: { HeroSoulCatalogArrayView, HeroSoulCatalogAchieveView },
});
