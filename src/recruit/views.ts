import { defineModule } from '../core/module';
import { ObtainGenrealsView } from './draw/ObtainGenrealsView';
import { ObtainGoodsView } from './draw/ObtainGoodsView';
import './draw/GoodsShowView';
import './draw/ObtainGoodAniView';
import { DraftView } from './hall/DraftView';
import { JuXianGeView } from './hall/JuXianGeView';
import { CurrencyNeededGoodsView, NeededGoodsView } from './hall/NeededGoodsView';
import { ReincarnationHeroCostItemRenderer, ReincarnationView } from './hall/ReincarnationView';
import { ReplaceGenrealsView } from './hall/ReplaceGenrealsView';
import { TavernView } from './hall/TavernView';
import { ReincarnationSelectHeroCostView } from './pick/ReincarnationSelectHeroCostView';
import { ReincarnationSelectHeroItemRenderer } from './pick/ReincarnationSelectHeroItemRenderer';
import { ReincarnationSelectHeroView } from './pick/ReincarnationSelectHeroView';
import { SelectReplaceGeneralsView } from './pick/SelectReplaceGeneralsView';

export default defineModule({
  views: {
    UI_Main: { 30300: { JuXianGeView } },
    UI_Popup_Top: {
      30301: { ObtainGoodsView },
      30302: { ObtainGenrealsView },
      30303: { NeededGoodsView },
      30304: { SelectReplaceGeneralsView },
      30310: { ReincarnationSelectHeroView },
      30311: { ReincarnationSelectHeroCostView },
      41900: { CurrencyNeededGoodsView },
    },
  },
  /** Tabs of the hall, and components that skins and other modules use by name. */
  classes: {
    TavernView,
    DraftView,
    ReplaceGenrealsView,
    ReincarnationView,
    ReincarnationHeroCostItemRenderer,
    ReincarnationSelectHeroItemRenderer,
  },
});
