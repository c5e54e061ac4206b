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
      // The same once more: a box opened from inside a box stands over it.
      10813: { ItemsTipsView },
      30132: { ItemLackView },
      30711: { GuoqiItemTipView },
      41301: { ItemDetailsView },
    },
  },
  classes: { ItemsTipsDetailsItemRenderer },
  /** State treasures; their shards are plain things. */
  itemWindows: [{ knows: ({ type, id }) => type === 7 && id < 72_000, shows: ({ row }) => [30711, 'pool', row.id] }],
});
