import { withTables } from '../../core/GameData';

/** The mailbox's settings, and the letters that the game writes. */
export class MailConfig extends withTables({ init: 'mail_init', system: 'mail_system' }) {}
