import { event } from '../../core/EventMgr';
import type { KV } from '../../core/kv';
import type { Msg } from './MailModel';

export const MailEvent = {
  /** A page of mails has arrived. */
  MAIL_LOADDATA: event<Msg[]>('MAIL_LOADDATA'),
  MAIL_READ: event('MAIL_READ'),
  /** Attachments were claimed. */
  MAIL_GETITEM: event<KV[]>('MAIL_GETITEM'),
  MAIL_PUSH: event('MAIL_PUSH'),
  MAIL_SYSTEMDEL_PUSH: event('MAIL_SYSTEMDEL_PUSH'),
  MAIL_RED: event('MAIL_RED'),
} as const;
