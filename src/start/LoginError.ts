import { parseMarkup, stage, TouchEvent, UIEvent } from '../engine';
import { DARK, textButton, textLabel } from './build';
import { FireEventType } from './FireEventType';
import { LoginUtil } from './LoginUtil';
import { page } from './page';
import { platform } from './platform';
import { StartDialog } from './StartDialog';

/** Error box of the login. A tap anywhere closes it and calls `callback`, if there is one. */
export class LoginError extends StartDialog {
  #closed = false;

  constructor(
    text: string,
    private readonly callback?: () => void,
    /** Whether the player also leaves the channel's account after `callback`. */
    private readonly leavesAccount = true,
  ) {
    super({ width: 449, height: 389, source: 'cxlj_img_dg_png', lift: 100 });
    this.name = 'LoginError';
    this.place(
      textLabel(parseMarkup(text), {
        size: 24,
        width: 390,
        height: 320,
        lineSpacing: 8,
        textColor: DARK,
        textAlign: 'center',
        verticalAlign: 'middle',
        horizontalCenter: 0,
        verticalCenter: 0,
      }),
    );
    // The button does nothing itself, because a tap anywhere on the panel closes the box.
    this.place(textButton('start_com_tab_dlu_png', LoginUtil.tr(5), () => {}, { horizontalCenter: 0, top: 409 }));
    this.panel.on(TouchEvent.TAP, this.doCloseTips, this);
    this.on(UIEvent.ADDED, this.onAddToStage, this);
    this.on(UIEvent.REMOVED, this.onRemoveFromStage, this);
  }

  onAddToStage(): void {
    LoginUtil.LoginError = this;
    stage.taps.recordAppearance(this);
    page.uncover?.();
    page.removeLoading?.();
  }

  onRemoveFromStage(): void {
    if (LoginUtil.LoginError === this) LoginUtil.LoginError = null;
  }

  override close(): void {
    this.doCloseTips();
  }

  doCloseTips(): void {
    if (this.#closed) return;
    this.#closed = true;
    this.removeFromParent();
    if (!this.callback) return;
    this.callback();
    if (this.leavesAccount) void platform.fireEvent(FireEventType.LOGOUT);
  }
}
