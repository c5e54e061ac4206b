import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';

/** Tab where players enter gift codes. */
export class AvatarGiftBoxView extends withSkin(BaseUiView, 'AvatarGiftBoxSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelTitle.text = App.tr(1232);
    this.btnSuer.label = App.tr(1278);
    this.labelText.textFlow = App.tr2(1272);
    Object.assign(this.textinputName, { prompt: App.tr(1233), textAlign: 'center' });
  }

  override open(): void {
    super.open();
    this.scope.tap(this.btnSuer, () => AvatarProxy.inst().avatarCdkeyGetawardReq({ cdkey: this.textinputName.text }));
  }
}
