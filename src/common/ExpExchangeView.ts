import { App } from '../core/App';
import { CommEvent } from '../core/CommEvent';
import { UIEvent } from '../engine';
import { DialogView, withSkin } from '../ui';

export interface Exchange {
  /** Experience to exchange. */
  exp: number;
  /** Advanced experience that the player receives in return. */
  advancedExp: number;
}

/** Exchanges experience that a player at the maximum level can't use. */
export class ExpExchangeView extends withSkin(DialogView, 'ExpExchangeSkin') {
  protected override readonly dialog = { shade: 'bg' };
  #exchange: Exchange = { exp: 0, advancedExp: 0 };
  /** The number in the input field. It does not change what is exchanged. */
  #amount = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title.text = App.tr(1049);
    this.describ.text = App.tr(1052);
    this.ck.label = App.tr(1053);
    this.converBtn.label = App.tr(1054);
  }

  override open({ exp = 0, advancedExp = 0 }: Partial<Exchange> = {}): void {
    super.open();
    this.#exchange = { exp, advancedExp };
    this.expLb.text = App.tr(1050, exp);
    this.advancedExpLb.text = App.tr(1051, advancedExp);
    this.#setAmount(1);
    this.scope.tap(this.converBtn, this.onConvert, this);
    this.scope.tap(this.addBtn, () => this.#setAmount(this.#amount + 1));
    this.scope.listen(this.input, UIEvent.CHANGE, () => {
      this.#amount = Number.parseInt(this.input.text, 10) || 0;
    });
  }

  #setAmount(amount: number): void {
    this.#amount = amount;
    this.input.text = String(amount);
  }

  onConvert(): void {
    App.EventMgr.event(CommEvent.EXP_EXCHANGE, this.#exchange);
  }
}
