import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { FireEventType } from '../start/FireEventType';
import { Feature, platform } from '../start/platform';

/** Opens the player's windows. */
export class AvatarCtrl extends BaseCtrl {
  openAvatarSetView(tab?: number) {
    return App.ViewMgr.open(20000, tab);
  }

  openEditView(): void {
    App.ViewMgr.open(20006);
  }

  openReNameView() {
    return App.ViewMgr.open(20001);
  }

  openLevelUpView() {
    return App.ViewMgr.open(20007);
  }

  openGameGuide() {
    return App.ViewMgr.open(20005);
  }

  /** Opens the feedback form, or the customer service of channels that answer players themselves. */
  openFeekBack(onClose?: () => void) {
    if (platform.checkFuncON(Feature.contactPage)) return App.ViewMgr.open(20004, onClose);
    void platform.fireEvent(FireEventType.CONVERSATION);
    return undefined;
  }
}
