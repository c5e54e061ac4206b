import { App } from '../../core/App';
import { DialogView, ItemConfig, withSkin } from '../../ui';
import { showItemInfo } from './thing';
import { showWays, waysOf } from './ways';

const MOST_WAYS = 6;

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
    const ways = waysOf(row, MOST_WAYS, true);
    showItemInfo(this, row);
    showWays(this, this.listLink, ways);
    this.gLink.excluded = !ways.length;
    this.dlg.dlgHeight = this.box.height;
  }
}
