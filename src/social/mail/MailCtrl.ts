import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { LETTER, MAILBOX } from '../../core/views/screens';

const MAIL_SYSTEM = 21;

export class MailCtrl extends BaseCtrl {
  openMailView() {
    return GameUtils.systemCanOpen(MAIL_SYSTEM) ? App.ViewMgr.open(MAILBOX) : undefined;
  }

  /** Opens a mail by its id, because positions in the list change with each new mail. */
  openMailIntroView(id: number) {
    return GameUtils.systemCanOpen(MAIL_SYSTEM) ? App.ViewMgr.open(LETTER, id) : undefined;
  }
}
