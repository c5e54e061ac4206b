import { App } from '../../../core/App';
import { DialogView, withSkin } from '../../../ui';

/** Shows how to contact support, on channels without a customer service of their own. */
export class SubscribeGiftTipView extends withSkin(DialogView, 'SubscribeGiftTipSkin') {
  protected override readonly dialog = { shade: 'rt', closeButtons: ['cancelLb', 'confirmLb'] };

  override open(): void {
    super.open();
    this.containLb.text = App.tr(6105);
    this.cancelLb.text = App.tr(6106);
    this.confirmLb.text = App.tr(6107);
  }
}
