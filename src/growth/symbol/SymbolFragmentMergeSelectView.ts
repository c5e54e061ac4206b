import { App } from '../../core/App';
import { Rows, type TileLayout } from '../../engine';
import { BagEvent } from '../../player/bag/BagEvent';
import { Amount, DialogView, fourSteps, ItemIconView, type ItemRow, icons, wearing } from '../../ui';
import { SymbolEvent } from './SymbolEvent';
import { SymbolProxy } from './SymbolProxy';

/** One row of goods needs no tall window, and stands in its middle. */
const HEIGHT = 540;
const ASIDE = 211;

/** Makes talismans out of fragments, as many as the player likes. */
export class SymbolFragmentMergeSelectView extends wearing(DialogView, 'BagBoxsMsgSkin') {
  protected override readonly dialog = { title: 17240 };

  override open(row: ItemRow): void {
    super.open();
    this.currentState = 'type2';
    this.box.height = this.view.dlgHeight = HEIGHT;
    (this.list.layout as TileLayout).paddingLeft = ASIDE;
    this.shuliang.text = App.tr(3314);
    this.useBtn.label = App.tr(17240);
    this.bide.textFlow = App.tr2(17270, row['param']);
    this.list.renderer = ItemIconView;
    this.list.rows = new Rows(icons([{ k: Number(row['talisman']), v: 1 }]));
    const possible = () => Math.floor(App.UserData.symbol.getFragmentCount(row.id) / Number(row['param']));
    const most = possible();
    const amount = new Amount(this.scope, { label: this.num, steps: fourSteps(this), most, start: most });
    this.scope.on(BagEvent.DAOJU_GX, () => amount.reset(possible(), amount.value));
    this.scope.on(SymbolEvent.SYMBOL_MERGE_FRAGMENT, this.closeSelf, this);
    this.scope.tap(this.useBtn, () => amount.value && SymbolProxy.inst().mergeFragmentReq(row.id, amount.value));
  }
}
