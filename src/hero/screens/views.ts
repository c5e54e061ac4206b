import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { GENERAL_PREVIEW, GENERALS_WINDOW } from '../../core/views/screens';
import { ATTRIBUTES_PAGE, GENERAL_DETAILS, openGeneral } from '../details';
import { HeroDetailsBaseView } from './HeroDetailsBaseView';
import { HeroDetailsTxItemRenderer } from './HeroDetailsTxItemRenderer';
import { HeroIllustratedView } from './HeroIllustratedView';
import { HeroLineUpSelectItemRenderer, HeroLineUpView } from './HeroLineUpView';
import { HeroLineupTjView } from './HeroLineupTjView';
import { HeroListBaseView } from './HeroListBaseView';
import { HeroListItemRenderer } from './HeroListItemRenderer';
import { HeroListView } from './HeroListView';
import { HeroShareView } from './HeroShareView';
import { HeroShowView } from './HeroShowView';
import { OWN_TABS } from './ownTabs';
import { RestrainListView } from './RestrainListView';

const HERO_ITEM_TYPE = 2;

export default defineModule({
  views: {
    UI_Main: { 30100: { HeroListBaseView } },
    UI_Main_Pop: { 30103: { HeroDetailsBaseView } },
    UI_Popup_Top: {
      20159: { HeroLineupTjView },
      30102: { HeroIllustratedView },
      30134: { HeroShowView },
      30135: { HeroShareView },
      30151: { RestrainListView },
    },
  },
  classes: {
    HeroListView,
    HeroLineUpView,
    HeroListItemRenderer,
    HeroLineUpSelectItemRenderer,
    HeroDetailsTxItemRenderer,
  },
  itemWindows: [
    {
      matches: ({ type }) => type === HERO_ITEM_TYPE,
      windowFor: ({ row, appearance }) => [GENERAL_PREVIEW, row.id, undefined, appearance],
    },
  ],
  heroTabs: OWN_TABS,
  heroDetails: (id, back) => {
    const details = openGeneral(id);
    details?.setCloseCallback(back);
    return details;
  },
  jumps: {
    700: { view: GENERALS_WINDOW, args: [30101] },
    701: { view: GENERALS_WINDOW, args: [30102] },
    702: { view: GENERALS_WINDOW, args: [30119] },
    703: { run: () => App.CtrlMgr.getCtrl(10011)?.open(30120) },
    704: { view: GENERAL_DETAILS, args: [ATTRIBUTES_PAGE] },
    705: { view: GENERAL_DETAILS, args: [30105] },
    706: { view: GENERAL_DETAILS, args: [30104] },
    708: { view: GENERALS_WINDOW, args: [30156] },
  },
});
