import { DetailsMode, NOBODYS } from '../../common/itemTips';
import { defineModule } from '../../core/module';
import { HeroToolDetails2View, HeroToolDetailsView } from './details';
import { HeroToolUpgradeView } from './HeroToolUpgradeView';
import { HeroToolBagView, HeroToolListView, HeroToolResolveView } from './lists';

const TOOL_ITEM_TYPE = 9;

export default defineModule({
  views: {
    UI_Popup_Top: {
      43300: { HeroToolDetailsView },
      43301: { HeroToolUpgradeView },
      43302: { HeroToolListView },
      43303: { HeroToolDetails2View },
    },
  },
  /** Tabs of the list window. */
  classes: { HeroToolBagView, HeroToolResolveView },
  itemWindows: [
    {
      matches: ({ type }) => type === TOOL_ITEM_TYPE,
      windowFor: ({ row, piece, mode, title }) => {
        if (mode === DetailsMode.DETAILS) return [43300, piece, mode];
        const tool = piece ?? { uid: NOBODYS, slv: 0, plv: 0, tid: row.id };
        // The view expects its title in a list.
        return [43303, tool, DetailsMode.PREVIEW, ...(mode === DetailsMode.BAG ? [] : [[title]])];
      },
    },
  ],
});
