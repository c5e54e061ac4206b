import { App } from '../../core/App';
import { BATTLEFIELD_JUMP, type DialogRules, DialogView, JumpUtils, withSkin } from '../../ui';
import { showGift } from './present';

/** Popup that describes the next system, and tells when it opens. */
export class NewSystemOpenTipsView extends withSkin(DialogView, 'NewSystemOpenTipsSkin') {
  protected override readonly dialog: DialogRules = { shade: 'rt', closeButtons: ['tipsLb'] };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.goBtn.label = App.tr(12203);
    this.tipsLb2.text = App.tr(12202);
    this.tipsLb.text = App.tr(1304);
  }

  override open(): void {
    super.open();
    this.scope.tap(this.goBtn, () => void JumpUtils.jumpToView(BATTLEFIELD_JUMP));
    const next = App.UserData.newSystemOpen.getShowSystemInfo();
    if (!next) return;
    this.iconImg.source = next.icon;
    this.openLb.text = App.tr(12201, next.openlv, next.name);
    this.tipsLb1.text = next.explain;
    showGift(this.scope, this.itemGrp, next, { isBottom: false });
  }
}
