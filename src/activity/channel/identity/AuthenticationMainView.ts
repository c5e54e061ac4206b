import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { FireEventType } from '../../../start/FireEventType';
import { Feature, platform } from '../../../start/platform';
import { type Button, DialogView, showItems, withSkin } from '../../../ui';
import { openHostDialog } from '../hostDialog';
import { authentication, confirm, PHONE, REAL_NAME, type Verification } from './activity';

/** Text of the button, switch of the channel, and event that opens the channel's dialog. */
const VERIFICATIONS = {
  [REAL_NAME]: { text: 8803, feature: Feature.realNameDialog, dialog: FireEventType.REALNAME },
  [PHONE]: { text: 8804, feature: Feature.phoneDialog, dialog: FireEventType.BINDPHONE },
};

export class AuthenticationMainView extends withSkin(DialogView, 'AuthenticationMainSkin') {
  protected override readonly dialog = { title: 8800 };

  override open(): void {
    super.open();
    this.scope.tap(this.getBtn1, () => this.#act(REAL_NAME));
    this.scope.tap(this.getBtn2, () => this.#act(PHONE));
    follow(this.scope, authentication, { draw: () => this.#draw() });
  }

  #draw(): void {
    const rewards = String(authentication.data.atmp?.otherparam ?? '').split('|');
    for (const [verification, group, button] of [
      [REAL_NAME, this.itemGrp1, this.getBtn1],
      [PHONE, this.itemGrp2, this.getBtn2],
    ] as const) {
      showItems(this.scope, group, rewards[verification] ?? '', { gap: 14, scale: 0.9, isBottom: true });
      this.setGetBtnState(button, verification);
    }
  }

  setGetBtnState(button: Button, verification: Verification): void {
    const { take, _auth } = authentication.data;
    const { text, feature } = VERIFICATIONS[verification];
    const offered = platform.checkFuncON(feature);
    const taken = take.includes(verification);
    if (offered && _auth[verification]) button.setAction(App.tr(taken ? 8703 : 8702), !taken);
    else button.setAction(App.tr(text), offered && !platform.checkFuncON(Feature.verifiesWithoutDialogs), false);
  }

  #act(verification: Verification): void {
    if (authentication.data._auth[verification]) {
      void authentication.proxy.authenticationGiftRewardReq(verification);
      return;
    }
    const openDialog = () => void platform.fireEvent(VERIFICATIONS[verification].dialog, () => confirm(verification));
    openHostDialog('在平台完成认证后，即可领取奖励', openDialog);
  }
}
