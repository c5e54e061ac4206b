import type { TableOf, Tables } from '../../core/GameData';

/** The mailbox's settings, and the letters that the game writes. */
export class MailConfig {
  static init: TableOf<'mail_init'> = {};
  static system: TableOf<'mail_system'> = {};

  static initConfig(tables: Tables): void {
    MailConfig.init = tables['mail_init'] ?? {};
    MailConfig.system = tables['mail_system'] ?? {};
  }
}
