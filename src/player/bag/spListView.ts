import { App } from '../../core/App';
import { BagEvent } from './BagEvent';
import { BagListView, type ListRules } from './BagListView';
import { BEST_FIRST, stackCells } from './cells';

/** View of generals' shards. */
export class spListView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type1',
    cells: () => App.UserData.bag.getShardData().flatMap(stack => stackCells(stack, { red: stack.red })),
    order: [cell => Number(cell.red), ...BEST_FIRST],
    emptyText: 3348,
    jump: () => App.UserData.bag.getjumpid(-1),
    on: [BagEvent.BAG_UPDATE],
  };
}
