import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { Scope } from '../../core/scope';
import { Component } from '../../engine';
import { JumpUtils, UIUtils, withSkin } from '../../ui';
import { NewSystemOpenConst } from './NewSystemOpenConst';

const GLOW = { name: 'com_mc_pzkzs05', x: 59, y: 70 };

/** Badge of the next system to open. */
export class NewSystemOpenComponent extends withSkin(Component, 'NewSystemOpenComponentSkin') {
  readonly #scope = new Scope();

  open(): void {
    this.#scope.clear();
    UIUtils.setBtnEffect(this.touchImg);
    this.#scope.tap(this.touchImg, this.#open, this);
    this.#scope.on([NewSystemOpenConst.NEWSYSTEMOPEN_DATA_UPDATE, AvatarEvent.LVCHANGE], this.updateDisplay, this);
    this.#scope.clip(this.effectGrp, GLOW.name, GLOW);
    this.updateDisplay();
  }

  close(): void {
    this.#scope.clear();
  }

  updateDisplay(): void {
    const next = App.UserData.newSystemOpen.getShowSystemInfo();
    this.visible = next !== undefined;
    if (!next) return;
    this.iconImg.source = next.icon;
    this.lvTipsLb.text = App.tr(12200, next.openlv);
    this.redImg.visible = App.UserData.newSystemOpen.getRed();
  }

  #open(): void {
    const { newSystemOpen } = App.UserData;
    const ctrl = App.CtrlMgr.getCtrl(10092);
    const { jump } = newSystemOpen.getShowSystemInfo() ?? {};
    if (jump) void JumpUtils.jumpToView(jump);
    else if (newSystemOpen.getRed()) ctrl?.openGetView();
    else ctrl?.openTipsView();
  }
}
