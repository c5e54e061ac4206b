import { holding } from '../../core/GameData';

/** The mailbox's settings, and the letters that the game writes. */
export class MailConfig extends holding({ init: 'mail_init', system: 'mail_system' }) {}
