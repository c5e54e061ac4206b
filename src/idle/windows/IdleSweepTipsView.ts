import { type DialogRules, DialogView, JumpUtils, PRIVILEGES_JUMP, withSkin } from '../../ui';

/** Describes the privilege for sweeps, and leads to its shop. */
export class IdleSweepTipsView extends withSkin(DialogView, 'IdleSweepTipsSkin') {
  protected override readonly dialog: DialogRules = { shade: 'imgBlack' };

  override open(): void {
    super.open();
    this.scope.tap(this.btnGo, () => {
      void JumpUtils.jumpToView(PRIVILEGES_JUMP);
      this.closeSelf();
    });
  }
}
