import { defineModule } from '../../core/module';
import { GuoqiItemTipView } from './GuoqiItemTipView';
import { ItemDetailsView } from './ItemDetailsView';
import { ItemLackView } from './ItemLackView';
import { ItemsTipsDetailsItemRenderer } from './ItemsTipsDetailsItemRenderer';
import { ItemsTipsView } from './ItemsTipsView';
import { ItemTipsView } from './ItemTipsView';
import './widgets';

export default defineModule({
  views: {
    UI_Popup_Top: {
      10809: { ItemTipsView },
      10810: { ItemsTipsView },
      // A second view of this class, for a box that is opened from inside another box.
      10813: { ItemsTipsView },
      30132: { ItemLackView },
      30711: { GuoqiItemTipView },
      41301: { ItemDetailsView },
    },
  },
  classes: { ItemsTipsDetailsItemRenderer },
  /** For state treasures. Their fragments use the plain window. */
  itemWindows: [
    { matches: ({ type, id }) => type === 7 && id < 72_000, windowFor: ({ row }) => [30711, 'pool', row.id] },
  ],
});
