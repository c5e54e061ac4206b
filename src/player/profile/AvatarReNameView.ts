import { payFor } from '../../common';
import { sendChecked } from '../../common/checkedText';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { DialogView, ItemConfig, withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';

/** Dialog that changes the player's name. */
export class AvatarReNameView extends withSkin(DialogView, 'AvatarReNameSkin') {
  protected override readonly dialog = { title: 1225 };
  /** The text that a random name may replace. The player may type another one before the reply. */
  #replaceable = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.currentState = 'n1';
    this.labelInputTitle.text = App.tr(1226);
    this.labelInputTip.text = App.tr(1227);
    this.btnSuer.label = App.tr(1262);
    this.textinputName.textAlign = 'center';
    this.textinputName.maxChars = Number(AvatarConfig.getInitValue('nameMax'));
  }

  override open(): void {
    super.open();
    this.#fillIn(App.UserData.avatar.name);
    this.#showPrice();
    // This button only fills in a random name.
    this.scope.tap(this.btnChangeName, () => {
      this.#replaceable = this.textinputName.text;
      void AvatarProxy.inst().avatarRandomNameReq();
    });
    this.scope.on(AvatarEvent.AVATAR_RANDOM_NAME, ({ data }) => {
      if (this.textinputName.text === this.#replaceable) this.#fillIn(data);
    });
    this.scope.tap(this.btnSuer, this.#confirm, this);
    this.scope.on([AvatarEvent.AVATAR_UPDATE_PUSH, AvatarEvent.AVATAR_RENAME_FIN], this.#showPrice, this);
  }

  #fillIn(name: string): void {
    this.#replaceable = this.textinputName.text = name;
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
    if (name.length < Number(AvatarConfig.getInitValue('nameMin'))) ui.toast(App.tr(1258));
    else if (name === App.UserData.avatar.name) ui.toast(App.tr(1285));
    else payFor(AvatarConfig.reNameSpend(), { pay: () => this.#send(name) });
  }

  /** Sends the name after the channel's check, unless the player has corrected it or closed the dialog meanwhile. */
  #send(name: string): void {
    const isWanted = () => this.stage && this.textinputName.text === name;
    void sendChecked(this, name, newName => isWanted() && AvatarProxy.inst().avatarRenameReq({ newName }));
  }
}
