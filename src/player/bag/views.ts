import { defineModule } from '../../core/module';
import { artifactLIstView } from './artifactLIstView';
import { BagArtifactListItemRenderer } from './BagArtifactListItemRenderer';
import { BagBookView } from './BagBookView';
import { BagBoxsMsgView } from './BagBoxsMsgView';
import { BagEquipOutView } from './BagEquipOutView';
import { BagEquipSoldView } from './BagEquipSoldView';
import { BagMainView } from './BagMainView';
import { djListView } from './djListView';
import { EquipOutYLView } from './EquipOutYLView';
import { equipListView } from './equipListView';
import { spListView } from './spListView';
import { whLIstView } from './whLIstView';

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
  /** Tabs of the bag, and a cell that skins use by name. */
  classes: {
    djListView,
    spListView,
    artifactLIstView,
    equipListView,
    whLIstView,
    BagBookView,
    BagArtifactListItemRenderer,
  },
});
