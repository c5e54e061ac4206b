import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { MailEvent } from './MailEvent';
import type { MailInfo, MailModel, Msg } from './MailModel';

interface Changed extends Partial<Pick<MailInfo, 'r' | 'g'>> {
  /** Ids of changed mails. */
  ids?: number[];
  /** Ids of deleted mails, and new mails. */
  rm?: number[];
  m?: Msg[];
  ob?: KV[];
}

const mail = (): MailModel => App.UserData.mail;

export class MailProxy extends BaseProxy {
  override pushes = {
    2753: unlessRefused((body: Changed) => {
      mail().changeData(body);
      mail().delMail(body.rm);
      mail().addMail(body.m);
      App.EventMgr.event(MailEvent.MAIL_PUSH);
      App.EventMgr.event(MailEvent.MAIL_RED);
    }),
    2755: unlessRefused(({ ids }: Changed) => {
      mail().delMail(ids);
      App.EventMgr.event(MailEvent.MAIL_SYSTEMDEL_PUSH);
    }),
  };

  loadReq = this.loginRequest(2750, (body: Partial<MailInfo>) => mail().initMailModel(body), { body: { count: 0 } });

  /** Loads the mails after the first `count`. */
  loadMore = this.request(2750, (count: number) => ({ count }), {
    silent: true,
    store: (body: Partial<MailInfo>) => mail().initMailModel(body),
    event: [MailEvent.MAIL_LOADDATA, 'm'],
  });

  /** Marks a mail as read, or all mails if there is no id. */
  mailReadReq = this.request(2751, (mid?: number) => (mid ? { mid } : {}), {
    lock: 'reports',
    store(body: Changed) {
      mail().setMRead(body.ids);
      mail().changeData(body);
      App.EventMgr.event(MailEvent.MAIL_READ);
      App.EventMgr.event(MailEvent.MAIL_RED);
    },
  });

  /** Claims the attachments of a mail, or of all mails if there is no id. */
  mailGetitemReq = this.request(2752, (mid?: number) => (mid ? { mid } : {}), {
    gains: 'ob',
    store(body: Changed) {
      mail().setM(body.ids);
      mail().changeData(body);
      App.EventMgr.event(MailEvent.MAIL_GETITEM, body.ob ?? []);
      App.EventMgr.event(MailEvent.MAIL_RED);
    },
  });
}
