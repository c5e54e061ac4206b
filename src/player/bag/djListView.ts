import { App } from '../../core/App';
import { BagEvent } from './BagEvent';
import { BagListView, type ListRules } from './BagListView';
import { BEST_FIRST, stackCells } from './cells';

/** Tab of items that can be used or spent. */
export class djListView extends BagListView {
  protected readonly rules: ListRules = {
    state: 'type1',
    cells: () =>
      App.UserData.bag
        .getPropsData()
        .filter(({ data }) => data.isshow !== 0)
        .flatMap(stack => stackCells(stack, { new: stack.red, ...(stack.data.equipstar && { isShowStar: true }) })),
    order: BEST_FIRST,
    emptyText: 3347,
    jump: () => App.UserData.bag.getjumpid(1),
    on: [BagEvent.BAG_UPDATE],
  };

  /** The player has seen the new items, so their marks disappear. */
  override close(): void {
    App.UserData.bag.closeNew();
    super.close();
  }
}
