import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import { FireEventType } from '../../start/FireEventType';
import { LoginUtil } from '../../start/LoginUtil';
import { Feature, platform } from '../../start/platform';
import { DialogView, withSkin } from '../../ui';

const DEFAULT_GUIDE_TEXT = 1283;

/** Returns the guide of the current channel. The setting has the form "channel:text;channel:text". */
function guideText(): string {
  const rows = AvatarConfig.getInitValue('channel').split(';');
  const own = rows.map(row => row.split(':')).find(([channel]) => channel === String(LoginUtil.gameCfg?.channel));
  return App.tr(own?.[1] ?? DEFAULT_GUIDE_TEXT);
}

/** Guide to the game, as text. */
export class AvatarGameGuideView extends withSkin(DialogView, 'AvatarFeedbackSkin') {
  protected override readonly dialog = { title: 1235 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The skin has two states: the guide, and the form for feedback (`n2`).
    this.currentState = 'n1';
    this.btnSuer.label = App.tr(1236);
  }

  override open(): void {
    super.open();
    this.labelGuide.text = guideText();
    this.scope.tap(this.btnSuer, this.#openFeedback, this);
  }

  /** Opens the feedback form, which returns here when it closes. */
  #openFeedback(): void {
    if (!platform.checkFuncON(Feature.feedbackForm)) {
      void platform.fireEvent(FireEventType.FEEK_BACK);
      return;
    }
    const ctrl = App.CtrlMgr.getCtrl(10003);
    ctrl?.openFeekBack(() => ctrl.openGameGuide());
    this.closeSelf();
  }
}
