import { defineModule } from '../../core/module';
import { GuoqiItemTipView } from './GuoqiItemTipView';
import { ItemDetailsView } from './ItemDetailsView';
import { ItemLackView } from './ItemLackView';
import { ItemsTipsDetailsItemRenderer, ItemsTipsView } from './ItemsTipsView';
import { ItemTipsView } from './ItemTipsView';
import './widgets';

export default defineModule({
  classes: {
    ItemTipsView,
    ItemsTipsView,
    ItemsTipsDetailsItemRenderer,
    GuoqiItemTipView,
    ItemDetailsView,
    ItemLackView,
  },
});
