import type { Tables } from '../../core/GameData';

interface Template {
  title: string;
  sendname: string;
  content: string;
}

/** The mailbox's settings, and the letters that the game writes. */
export class MailConfig {
  static init: Record<string, { value?: string }> = {};
  static system: Record<string, Template> = {};

  static initConfig(tables: Tables): void {
    MailConfig.init = tables['mail_init'] ?? {};
    MailConfig.system = (tables['mail_system'] ?? {}) as unknown as Record<string, Template>;
  }
}
