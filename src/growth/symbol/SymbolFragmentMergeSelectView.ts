import { App } from '../../core/App';
import { Rows } from '../../engine';
import { BagEvent } from '../../player/bag/BagEvent';
import { Amount, DialogView, fourSteps, ItemIconView, type ItemRow, icons, wearing } from '../../ui';
import { SymbolEvent } from './SymbolEvent';
import { SymbolProxy } from './SymbolProxy';

/** Makes talismans out of fragments, as many as the player likes. */
export class SymbolFragmentMergeSelectView extends wearing(DialogView, 'BagBoxsMsgSkin') {
  protected override readonly dialog = { title: 3307 };

  override open(row: ItemRow): void {
    super.open();
    this.currentState = 'type2';
    this.shuliang.text = App.tr(3314);
    this.useBtn.label = App.tr(3306);
    this.bide.textFlow = App.tr2(3342, row['param']);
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
