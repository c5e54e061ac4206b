import { event } from '../../core/EventMgr';
import type { KV } from '../../core/kv';
import type { Msg } from './MailModel';

export const MailEvent = {
  /** A page of mails has arrived. */
  MAIL_LOADDATA: event<Msg[]>('MAIL_LOADDATA'),
  /** Mails were marked as read. */
  MAIL_READ: event('MAIL_READ'),
  /** Attachments were claimed. */
  MAIL_GETITEM: event<KV[]>('MAIL_GETITEM'),
  /** New mails have arrived, or the server has deleted some. */
  MAIL_PUSH: event('MAIL_PUSH'),
  /** The server has deleted mails without sending new flags for the red dot. */
  MAIL_SYSTEMDEL_PUSH: event('MAIL_SYSTEMDEL_PUSH'),
  /** The mailbox's red dot may have changed. */
  MAIL_RED: event('MAIL_RED'),
} as const;
