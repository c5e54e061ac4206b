import { withTables } from '../../core/GameData';

/** Settings of the mailbox, and templates of mails. */
export class MailConfig extends withTables({ init: 'mail_init', system: 'mail_system' }) {}
