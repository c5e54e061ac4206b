import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { HeroConst } from '../../hero/HeroConst';
import { SymbolBagFragmentView, SymbolBagMainView, SymbolBagView } from './bag';
import { SymbolUpgradeView, SymbolUpStarView } from './growing';
import { SymbolDecomposeFragmentView, SymbolDecomposeMainView, SymbolDecomposeView, SymbolRebornView } from './melting';
import { SymbolDetailsView } from './SymbolDetailsView';
import { SymbolConst } from './SymbolEvent';
import { SymbolFragmentMergeSelectView } from './SymbolFragmentMergeSelectView';
import { SymbolItemRenderer } from './SymbolItemRenderer';
import { SymbolMainView } from './SymbolMainView';
import { SymbolResonanceView } from './SymbolResonanceView';
import { SymbolSelectView } from './SymbolSelectView';
import { TALISMANS_SYSTEM } from './talismans';

export default defineModule({
  views: {
    UI_Popup_Top: {
      47701: { SymbolDetailsView },
      47702: { SymbolResonanceView },
      47706: { SymbolDecomposeMainView },
      47710: { SymbolSelectView },
      47711: { SymbolUpgradeView },
      47712: { SymbolUpStarView },
      47713: { SymbolFragmentMergeSelectView },
    },
  },
  /** Pages of windows, and a component that skins use. */
  classes: {
    SymbolMainView,
    SymbolItemRenderer,
    SymbolBagMainView,
    SymbolBagView,
    SymbolBagFragmentView,
    SymbolDecomposeView,
    SymbolDecomposeFragmentView,
    SymbolRebornView,
  },
  itemWindows: [
    {
      matches: ({ id }) => id >= 75_001 && id <= 76_999,
      windowFor: ({ row }) => [47701, { tid: row.id }, SymbolConst.PREVIEW],
    },
  ],
  heroTabs: [
    {
      view: 47700,
      cls: 'SymbolMainView',
      text: 17225,
      mode: HeroConst.Symbol,
      system: TALISMANS_SYSTEM,
      aloneInMode: true,
      entrance: 'v1_img_bf_png',
      red: id => App.UserData.hero.getSymbolRed(id),
    },
  ],
  jumps: { 709: { run: () => App.CtrlMgr.getCtrl(10011)?.openSymbol() } },
});
