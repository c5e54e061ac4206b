import { payFor } from '../common';
import { closeOnceSpent } from '../common/items/spent';
import { App } from '../core/App';
import { pairs } from '../core/kv';
import { ui } from '../core/ui';
import { DialogView, ItemConfig, withSkin } from '../ui';
import { requireRight } from './rights';
import { LimitsType } from './types';
import { UnioConfig } from './UnioConfig';
import { UnioProxy } from './UnioProxy';

/** Renames the legion for a price. */
export class UnioChangeNameView extends withSkin(DialogView, 'UnioManangeSkin') {
  protected override readonly dialog = { title: 2116 };

  override getCurrentState(): string {
    return 'n3';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelTitle.text = App.tr(2118);
    this.labelTip.text = App.tr(2119);
    this.btnChange.label = App.tr(2120);
    this.textinputName.maxChars = UnioConfig.number('unionNameMax');
  }

  override open(): void {
    super.open();
    const hasRight = requireRight(this.scope, LimitsType.SETNAME, 2176, this.btnChange);
    const [cost = { k: 0, v: 0 }] = pairs(UnioConfig.setting('unionRename'));
    this.imgCost.source = ItemConfig.getItemIcon(cost.k);
    this.labelCost.text = String(cost.v);
    this.textinputName.text = App.UserData.unio.getLegion()?.n ?? '';
    closeOnceSpent(this, cost.k);
    this.scope.tap(this.btnChange, () => {
      const name = this.textinputName.text;
      if (!hasRight()) return;
      if (name.length < UnioConfig.number('unionNameMin')) ui.toast(App.tr(2121));
      else payFor(cost, { pay: () => void UnioProxy.inst().legionReNameReq(name) });
    });
  }
}
