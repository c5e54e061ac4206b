import { App } from '../../core/App';
import { type TableOf, type Tables, withTables } from '../../core/GameData';
import { ui } from '../../core/ui';
import { Rows, type TextRun, toColor } from '../../engine';
import { ChatNewUtil } from './ChatNewUtil';

const LEGION_CHANNEL = 4;
const QUALITIES = [1, 2, 3, 4, 5, 6, 7];

/** Tables of the chat: channels, emoji, bubbles, colours. */
export class ChatNewConfig extends withTables('chat_init', 'chat_base', 'chat_notice', 'chat_share', 'chat_emo_new') {
  static #bubbles: TableOf<'avatar_bubble'> = {};

  static override initConfig(tables: Tables): void {
    super.initConfig(tables);
    ChatNewConfig.#bubbles = tables['avatar_bubble'] ?? {};
    ChatNewUtil.initBlank();
  }

  /** Whether a channel is open to the player. With `showTips` a toast shows the reason if not. */
  static chatCanOpen(channel: number, showTips = true): boolean {
    const row = ChatNewConfig.chat_base[channel];
    if (!row) return false;
    const reason = ChatNewConfig.#closedBy(channel, row.needlevel);
    if (reason && showTips) ui.toast(reason);
    return !reason;
  }

  static #closedBy(channel: number, level: number): string {
    if (level > 1 && (App.UserData.find('avatar')?.avatarInfo.l ?? 0) < level) return App.tr(2500, level);
    return channel === LEGION_CHANNEL && !App.UserData.find('unio')?.getLegion()?.id ? App.tr(1004) : '';
  }

  static getEmojiCollection(): Rows {
    return new Rows(Object.values(ChatNewConfig.chat_emo_new).sort((a, b) => a.orid - b.orid));
  }

  static getBubbleCollection(): Rows {
    return new Rows(Object.values(ChatNewConfig.#bubbles).sort((a, b) => a.id - b.id));
  }

  static getEmojiSource(name: string): string {
    return Object.values(ChatNewConfig.chat_emo_new).find(row => row.name_chi === name)?.imgname ?? '';
  }

  /** Returns the colour of a quality for markup. For dark backgrounds there is a brighter palette. */
  static getChatQualityColor(quality: number, onDark = false): string {
    const palette = String(ChatNewConfig.chat_init[onDark ? 'quality2' : 'quality']?.value ?? '');
    const entry = palette.split(';').find(pair => Number.parseInt(pair, 10) === Number(quality));
    return entry ? `#${entry.split(':')[1]}` : '';
  }

  /** Replaces a quality's colour by its brighter version, because tables use colours for light backgrounds. */
  static brightened(run: TextRun): TextRun {
    const quality = QUALITIES.find(one => toColor(ChatNewConfig.getChatQualityColor(one)) === run.color);
    return quality ? { ...run, color: toColor(ChatNewConfig.getChatQualityColor(quality, true)) } : run;
  }
}
