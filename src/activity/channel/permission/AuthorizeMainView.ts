import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { DialogView, showItems, withSkin } from '../../../ui';
import { hasPermission, placeHostButton } from '../hostButton';
import { authorize } from './activity';

export class AuthorizeMainView extends withSkin(DialogView, 'AuthorizeMainSkin') {
  protected override readonly dialog = { shade: 'rt' };

  override open(): void {
    super.open();
    this.backTipsLb.text = App.tr(8404);
    this.tipsLb.text = App.tr(8700);
    const askAgain = placeHostButton(this.scope, this, this.goBuyBtn, () => this.#draw());
    this.scope.tap(this.goBuyBtn, () => (hasPermission() ? void authorize.proxy.authorizeGiftRewardReq() : askAgain()));
    follow(this.scope, authorize, { draw: () => this.#draw() });
  }

  #draw(): void {
    const { take } = authorize.data;
    showItems(this.scope, this.itemGrp, authorize.params.join(';'), { gap: 20, isBottom: true });
    this.goBuyBtn.setAction(App.tr(take ? 8703 : 8702), !take);
    if (hasPermission()) this.goBuyBtn.visible = true;
  }
}
