import { App } from '../../core/App';
import { DialogView, type ItemRow, withSkin } from '../../ui';
import { showItemInfo } from './itemInfo';
import { areSourcesShown, itemSourcesOf, showItemSources } from './sources';

/** Details of items that have no window of their own. */
export class ItemTipsView extends withSkin(DialogView, 'ItemTipsSkin') {
  protected override readonly dialog = { shade: 'bg', closeButtons: ['confirmBtn'] };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTitle.textFlow = App.tr2(3300);
    this.labWay.textFlow = App.tr2(3313);
    this.confirmBtn.label = App.tr(1045);
  }

  override open(row: ItemRow): void {
    super.open();
    const sources = itemSourcesOf(row);
    showItemInfo(this, row);
    showItemSources(this, this.wayGp, sources);
    this.grpWay.excluded = !sources.length || !areSourcesShown();
  }
}
