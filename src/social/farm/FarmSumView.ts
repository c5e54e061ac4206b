import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { Component } from '../../engine';
import { DialogView, escapeText, ItemConfig, icons, listIn, Row, withSkin } from '../../ui';
import { strikeBack } from './robbing';
import type { ConvoySummary, Robbery } from './types';

/** Type of a successful robbery. */
const ROBBED = 2;

/** Cell with one part of a convoy's rewards. */
export class FarmSumCell extends withSkin(Component, 'FarmSumCellSkin') {
  show(text: number, { k, v }: KV): void {
    const [item] = icons([{ k, v: 0 }], { scale: 0.9, isBottom: false });
    this.lbSum.text = App.tr(text);
    this.icon.data = item!;
    this.lbNum.text = String(v);
  }
}

/** Row of a player who tried to rob the convoy. */
export class FarmSumItemRenderer extends withSkin(Row<Robbery>, 'FarmSumItemSkin') {
  protected override draw({ ty, args: [name, loss] = [], coachId }: Robbery): void {
    const wasRobbed = ty === ROBBED;
    this.btnFight.visible = wasRobbed;
    this.btnFight.label = App.tr(18260);
    this.lbFight.textFlow = App.tr2(17994, escapeText(name));
    this.lbGet.text = wasRobbed ? App.tr(17996, loss) : App.tr(17995);
    this.lbGet.textColor = wasRobbed ? '#AD1800' : '#3F8000';
    this.scope.tap(this.btnFight, () => strikeBack(coachId));
  }
}

/** Result of a convoy: its rewards, and its robbers. */
export class FarmSumView extends withSkin(DialogView, 'FarmSumSkin') {
  protected override readonly dialog = { title: 17971, closeButtons: ['btnOk'] };

  override open(summary: ConvoySummary = { c: 0 }): void {
    super.open();
    this.btnOk.label = App.tr(17907);
    this.lbStr.text = App.tr(17972);
    this.lbStr1.text = App.tr(17997);
    this.updateView(summary);
  }

  override openAgain(summary: ConvoySummary = { c: 0 }): void {
    this.updateView(summary);
  }

  updateView({ c, base, tax, extra, rps = [] }: ConvoySummary): void {
    const nothing = { k: base?.k ?? 0, v: 0 };
    this.item1.show(17983, base ?? nothing);
    this.item2.show(17984, tax ?? nothing);
    this.item3.show(17985, extra ?? nothing);
    this.lbName.text = ItemConfig.getItemName(c);
    this.lbStr1.visible = rps.length === 0;
    listIn(this.scope, this.list, { row: FarmSumItemRenderer }).refreshList(rps, true);
  }
}
