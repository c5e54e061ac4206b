import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { DialogView, ItemConfig, showItems, withSkin } from '../../ui';
import { GuoQiEvent } from './GuoQiEvent';

/** Contents of the confirmation: refunded items, price, and the action. */
export interface Refund {
  top: string;
  costId: number;
  costNum: number;
  /** Texts before the price, after it, and in the line below. */
  txt: readonly [string, string, string];
  materials: readonly KV[] | Record<string, KV>;
  /** The confirmed action, and its `this`. */
  goback: () => unknown;
  obj?: unknown;
}

/** Asks before the upgrades of a treasure or the legion's blessings are undone. `payFor` opens this view. */
export class HuiTuiView extends withSkin(DialogView, 'HuiTuiSkin', 'release_guoqiIcon') {
  #refund!: Refund;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `qdBtn` confirms, `qxBtn` cancels.
    this.qdBtn.label = App.tr(1586);
    this.qxBtn.label = App.tr(2348);
  }

  override open(refund: Refund): void {
    super.open();
    this.#refund = refund;
    const { top, costId, costNum, txt, materials } = refund;
    this.frame!.title = top;
    [this.txt1.text, this.txt3.text, this.txt4.text] = txt;
    this.txt2.text = String(costNum);
    this.costIcon.source = ItemConfig.getItemIcon(costId);
    showItems(this.scope, this.list, Object.values(materials), { scale: 0.9, gap: 12 });
    this.scope.tap(this.qxBtn, this.closeSelf, this);
    this.scope.tap(this.qdBtn, this.confirm, this);
  }

  /** Closes the view before the action, because the action may open it again. */
  confirm(): void {
    const { goback, obj } = this.#refund;
    this.closeSelf();
    goback.call(obj);
    App.EventMgr.event(GuoQiEvent.GUOQI_BTNS, true);
  }
}
