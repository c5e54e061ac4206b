import { App } from '../core/App';
import { clock } from '../engine';
import { AvatarProxy } from '../player/AvatarProxy';
import { DialogView } from '../ui';
import { withSkin } from '../ui/withSkin';

/** How long the new dialog ignores a confirmation, because the player may still be tapping beside the hand. */
const READ_MS = 1000;

/** Asks whether to continue without the tutorial. It can be switched on again in the settings. */
export class GuideTipView extends withSkin(DialogView, 'GuideTipViewSkin') {
  protected override readonly dialog = { title: 8014, closeButtons: ['btnRe'] };

  override open(): void {
    super.open();
    this.labShow.textFlow = App.tr2(8015);
    this.btnRe.label = App.tr(1044);
    this.btnOk.label = App.tr(1045);
    this.scope.tap(this.btnOk, this.#switchOff, this);
  }

  #switchOff(): void {
    if (clock.now - this.shownAt < READ_MS) return;
    this.closeSelf();
    AvatarProxy.inst().switchTutorial(false);
  }
}
