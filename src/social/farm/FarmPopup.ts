import { App } from '../../core/App';
import type { RendererClass } from '../../engine';
import { DialogView, listIn, withSkin } from '../../ui';

/** Base of the farm's popups: a list with optional buttons below it. */
export abstract class FarmPopup extends withSkin(DialogView, 'FarmGeneralSkin') {
  override open(..._args: any[]): void {
    super.open();
    this.currentState = 'list';
    for (const part of [this.grpCost, this.btn0, this.btn1, this.nothing]) part.visible = false;
  }

  protected show(rows: unknown[], row: RendererClass, emptyText?: number): void {
    listIn(this.scope, this.list, { row }).refreshList(rows, true);
    this.nothing.visible = Boolean(emptyText) && rows.length === 0;
    if (emptyText) this.nothingLb.text = App.tr(emptyText);
  }
}
