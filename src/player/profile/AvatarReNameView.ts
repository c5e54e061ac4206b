import { App } from '../../core/App';
import { screen } from '../../core/screen';
import { BaseUiView } from '../../core/views/BaseUiView';
import { UIEvent } from '../../engine';
import type { AvatarReNameSkin } from '../../skins.gen';
import { FireEventType } from '../../start/FireEventType';
import { platform } from '../../start/platform';
import { firstJump, ItemConfig, JumpUtils } from '../../ui';
import { AvatarConfig } from '../AvatarConfig';
import { AvatarEvent } from '../AvatarEvent';
import { AvatarProxy } from '../AvatarProxy';

/** Channels that read their players' words first. */
const CHECKED = 10020;

export class AvatarReNameView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'AvatarReNameSkin';
    this.currentState = 'n1';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bg.title = App.tr(1225);
    this.labelInputTitle.text = App.tr(1226);
    this.labelInputTip.text = App.tr(1227);
    this.btnSuer.label = App.tr(1262);
    this.textinputName.textAlign = 'center';
    this.textinputName.maxChars = Number(AvatarConfig.getInitValue('nameMax'));
  }

  override open(): void {
    super.open();
    this.bg.open();
    this.scope.add(() => this.bg.close());
    this.scope.listen(this.bg, UIEvent.CLOSE, this.closeSelf, this);
    this.textinputName.text = App.UserData.avatar.name;
    this.#showPrice();
    this.scope.tap(this.btnChangeName, () => AvatarProxy.inst().avatarRandomNameReq());
    this.scope.tap(this.btnSuer, this.#confirm, this);
    this.scope.on(AvatarEvent.AVATAR_RANDOM_NAME, ({ data }) => {
      this.textinputName.text = data;
    });
    this.scope.on(AvatarEvent.AVATAR_RENAME_FIN, this.closeSelf, this);
  }

  #showPrice(): void {
    const { k, v } = AvatarConfig.reNameSpend();
    this.gpTip.visible = !v;
    this.gpCoin.visible = Boolean(v);
    this.labelTip.text = App.tr(1284);
    this.imgGold.source = ItemConfig.getItemIcon(k);
    this.labelGold.text = String(v);
  }

  #confirm(): void {
    const name = this.textinputName.text;
    if (name.length < Number(AvatarConfig.getInitValue('nameMin'))) screen.toast(App.tr(1258));
    else if (name === App.UserData.avatar.name) screen.toast(App.tr(1285));
    else if (this.#affordable()) this.#send(name);
  }

  /** Who lacks the price is asked whether he wants to go where it can be had. */
  #affordable(): boolean {
    const { k, v } = AvatarConfig.reNameSpend();
    if (ItemConfig.getItemCount(k) >= v) return true;
    const callback = () => JumpUtils.jumpToView(Number(firstJump(k)));
    App.EventMgr.event('SHOW_CommonTipsForm', { str: App.tr(4622, ItemConfig.getItemName(k)), callback, obj: this });
    return false;
  }

  #send(name: string): void {
    const send = (newName: string) => void AvatarProxy.inst().avatarRenameReq({ newName });
    if (platform.checkFuncON(CHECKED))
      void platform.fireEvent(FireEventType.CONTENT_CHECK, 'contentCheck', send, this, name);
    else send(name);
  }
}

export interface AvatarReNameView extends AvatarReNameSkin {}
