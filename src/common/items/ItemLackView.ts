import { App } from '../../core/App';
import { DialogView, ItemConfig, withSkin } from '../../ui';
import { showItemInfo } from './itemInfo';
import { itemSourcesOf, showItemSources } from './sources';

const MAX_SOURCES = 6;
const ALL_LINKED = true;

/** An item that the player lacks, and all its sources. */
export class ItemLackView extends withSkin(DialogView, 'ItemLackSkin') {
  protected override readonly dialog = { closeButtons: ['btn'] };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.label = App.tr(7933);
    this.labTr7932.textFlow = App.tr2(7932);
  }

  override open(id: number | string, ...args: unknown[]): void {
    super.open(...args);
    const row = ItemConfig.getItemData(id);
    this.dlg.title = App.tr(7930, row?.name ?? '');
    this.box.visible = Boolean(row);
    if (!row) return;
    const sources = itemSourcesOf(row, MAX_SOURCES, ALL_LINKED);
    showItemInfo(this, row);
    showItemSources(this, this.listLink, sources);
    this.gLink.excluded = !sources.length;
    this.dlg.dlgHeight = this.box.height;
  }
}
