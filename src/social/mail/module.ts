import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { MailConfig } from './MailConfig';
import { MailCtrl } from './MailCtrl';
import { MailEvent } from './MailEvent';
import { MailModel } from './MailModel';
import { MailProxy } from './MailProxy';

export default defineModule({
  configs: { MailConfig },
  ctrls: { 10015: MailCtrl },
  models: { mail: MailModel },
  loginRequests: { 2750: () => MailProxy.inst().loadReq() },
  emitAfterLogin: [MailEvent.MAIL_PUSH],
  reds: {
    mail: { on: [MailEvent.MAIL_RED, AvatarEvent.AVATAR_UPDATE_PUSH], test: () => App.UserData.mail.mailRed() },
  },
  jumps: { 1200: { run: () => App.CtrlMgr.getCtrl(10015)?.openMailView() } },
});
