import { App } from '../../core/App';
import type { EventName } from '../../core/EventMgr';
import { Rows, type TileLayout } from '../../engine';
import { Amount, DialogView, fourSteps, ItemConfig, ItemIconView, type ItemRow, icons, withSkin } from '../../ui';

/** One row of goods needs no tall window, and stands in its middle. */
const HEIGHT = 540;
const ASIDE = 211;

export interface FragmentMergeRules {
  /** Events by which there may be more of them, or fewer. */
  on: readonly EventName<any>[];
  /** What the fragments make. */
  makes: (fragment: ItemRow) => number;
  /** How many to begin with. */
  start: 'one' | 'most';
  send: (fragment: ItemRow, amount: number) => unknown;
}

/** Makes gear of its fragments, as many pieces as the player likes. */
export abstract class FragmentMergeView extends withSkin(DialogView, 'BagBoxsMsgSkin') {
  protected override readonly dialog = { title: 3307 };
  protected abstract readonly rules: FragmentMergeRules;

  override open(fragment: ItemRow): void {
    super.open();
    const { on, makes, start, send } = this.rules;
    const need = Number(fragment['param']);
    this.currentState = 'type2';
    this.box.height = this.view.dlgHeight = HEIGHT;
    this.shuliang.text = App.tr(3314);
    this.useBtn.label = App.tr(3306);
    this.bide.textFlow = App.tr2(3342, need);
    this.list.renderer = ItemIconView;
    (this.list.layout as TileLayout).paddingLeft = ASIDE;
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
  }
}
