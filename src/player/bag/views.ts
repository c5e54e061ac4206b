import { defineModule } from '../../core/module';
import { BagBoxsMsgView } from './BagBoxsMsgView';
import { BagMainView } from './BagMainView';
import { artifactLIstView, BagBookView, djListView, equipListView, spListView, whLIstView } from './lists';
import { BagEquipOutView, BagEquipSoldView, EquipOutYLView } from './sell';

export default defineModule({
  views: {
    UI_Main: { 20103: { BagMainView } },
    UI_Popup_Top: {
      20104: { BagBoxsMsgView },
      20720: { BagEquipOutView },
      20721: { EquipOutYLView },
      20722: { BagEquipSoldView },
    },
  },
  classes: { djListView, spListView, artifactLIstView, equipListView, whLIstView, BagBookView },
});
