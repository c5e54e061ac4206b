import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { HeroEvent } from '../../hero/HeroEvent';
import { BagListView, type ListRules } from './BagListView';
import { BEST_FIRST, pieceCells } from './cells';

/** Tab of war souls. */
export class whLIstView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type3',
    cells: () => pieceCells(App.UserData.hero.ss_, App.UserData.hero.wearSouls, ({ id }) => id),
    order: BEST_FIRST,
    emptyText: 3351,
    jump: () => App.UserData.bag.getjumpid(4),
    buttons: [
      [3332, 30147],
      [10522, 30148, 30150],
    ],
    on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX],
  };
}
