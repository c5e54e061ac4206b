import { App } from '../../core/App';
import type { EventName } from '../../core/EventMgr';
import { Rows, type TileLayout } from '../../engine';
import { Amount, DialogView, fourSteps, ItemConfig, ItemIconView, type ItemRow, icons, withSkin } from '../../ui';
import { closeOnceSpent } from '../items/spent';

/** The window is less high than usual, and its only item is centred. */
const HEIGHT = 540;
const PADDING_LEFT = 211;

export interface FragmentMergeRules {
  /** Events after which the number of fragments may have changed. */
  on: readonly EventName<any>[];
  /** Returns the id of the item that the fragments make. */
  makes: (fragment: ItemRow) => number;
  /** Initial amount. */
  start: 'one' | 'most';
  send: (fragment: ItemRow, amount: number) => unknown;
}

/** Makes gear from fragments, in the amount that the player chooses. */
export abstract class FragmentMergeView extends withSkin(DialogView, 'BagBoxsMsgSkin') {
  protected override readonly dialog = { title: 3307 };
  protected abstract readonly rules: FragmentMergeRules;

  override open(fragment: ItemRow): void {
    super.open();
    const { on, makes, start, send } = this.rules;
    const need = Number(fragment['param']);
    this.currentState = 'type2';
    this.box.height = this.view.dlgHeight = HEIGHT;
    // `shuliang` is the heading of the amount, and `bide` tells how many fragments are needed.
    this.shuliang.text = App.tr(3314);
    this.useBtn.label = App.tr(3306);
    this.bide.textFlow = App.tr2(3342, need);
    this.list.renderer = ItemIconView;
    (this.list.layout as TileLayout).paddingLeft = PADDING_LEFT;
    this.list.rows = new Rows(icons([{ k: makes(fragment), v: 0 }], { isShowCount: false }));
    const possible = () => ItemConfig.getItemCount(fragment.id) / need;
    const amount = new Amount(this.scope, {
      label: this.num,
      steps: fourSteps(this),
      most: possible(),
      start: start === 'most' ? possible() : 1,
    });
    this.scope.on(on, () => amount.reset(possible(), amount.value));
    this.scope.tap(this.useBtn, () => amount.value && send(fragment, amount.value));
    closeOnceSpent(this, fragment.id);
  }
}
