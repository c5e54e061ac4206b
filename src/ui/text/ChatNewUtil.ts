import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { Label, layLines, parseMarkup, plainText, TEXT_CONTINUES, TEXT_FONT } from '../../engine';
import { ChatNewConfig } from './ChatNewConfig';
import { escapeChatText, escapeText } from './escape';
import { StringUtils } from './StringUtils';

const FONT_SIZE = 22;
const LINE_HEIGHT = 32;
const STYLE = { fontFamily: TEXT_FONT, size: FONT_SIZE, bold: false, lineSpacing: LINE_HEIGHT - FONT_SIZE };
const EMOJI_WIDTH = 35;
const SPACE_CODE = 32;
const MIDDLE_DOT = 183;
const SAMPLE_LETTER_TEXT = 27;

const WORLD_CHANNEL = 2;
/** View ids of the chat window's tabs, by channel. */
const TABS: Record<number, number> = { 1: 30004, 2: 30005, 4: 30006, 5: 30007, 6: 30008, 12: 47018 };

/** Icon and text of the channels that players can share to. */
const SHARES: Record<number, [icon: string, text: number]> = {
  1: ['com_img_fxkf_png', 7838],
  2: ['com_img_fxsj_png', 7837],
  4: ['com_img_fxlm_png', 7839],
  5: ['com_img_fxhy_png', 7836],
};

/** An item id or several, as received from another client. */
type Ids = number | number[];

/** Types of messages. */
const [WORDS, NOTICE, SYSTEM, SHARE, HORN] = [1, 2, 3, 4, 5];

/** The fields of a message that make up its text. */
interface MessageText {
  /** Channel, type, template, and typed text. */
  c?: number;
  t: number;
  temp?: number;
  msg?: string;
  /** Parameters of `formatMsg()`, in their order. */
  f?: unknown[];
  q?: Record<number, number>;
  mq?: number[];
  ts?: Record<number, Ids>;
}

/** Returns the attribute that links a text to the item with this id. */
const linkAttribute = (id: unknown): string => (/^\d+$/.test(String(id)) ? ` href='event:preview#${id}'` : '');

/** Calculates the line breaks of chat texts without a label, and creates messages from templates. */
export class ChatNewUtil {
  /** Width of every character outside ASCII. */
  static CHAT_CN_WIDTH = FONT_SIZE;
  static CHAT_ASCII_CACHE: Record<number, number> = {};
  static CHAT_TEMP_LABEL: Label | undefined;
  static EMOJI_BLANK = '';

  static initBlank(): void {
    ChatNewUtil.EMOJI_BLANK = '';
    ChatNewUtil.CHAT_CN_WIDTH = ChatNewUtil.#measure(App.tr(SAMPLE_LETTER_TEXT));
    for (const code of [...Array(128).keys(), MIDDLE_DOT]) {
      ChatNewUtil.CHAT_ASCII_CACHE[code] = ChatNewUtil.#measure(String.fromCharCode(code));
    }
  }

  static #measure(text: string): number {
    ChatNewUtil.CHAT_TEMP_LABEL ??= Object.assign(new Label(), { size: FONT_SIZE });
    ChatNewUtil.CHAT_TEMP_LABEL.text = text;
    return ChatNewUtil.CHAT_TEMP_LABEL.lines[0]!.width;
  }

  static #widthOf(code: number): number {
    if (code > 127 && code !== MIDDLE_DOT) return ChatNewUtil.CHAT_CN_WIDTH;
    const cache = ChatNewUtil.CHAT_ASCII_CACHE;
    cache[code] ||= ChatNewUtil.#measure(String.fromCharCode(code));
    return cache[code];
  }

  /** Returns the widths of the lines of a plain text. */
  static getStrLinesInfo(text: string, limit: number): number[] {
    const lines = layLines([{ text }, TEXT_CONTINUES], STYLE, limit).map(({ width }) => width);
    return lines.at(-1) ? lines : lines.slice(0, -1);
  }

  /** Returns the position of the next character after a text with markup. */
  static getFontStrWH(markup: string, limit: number): { left: number; top: number } {
    const lines = ChatNewUtil.getStrLinesInfo(plainText(parseMarkup(markup)), limit);
    return { left: Math.ceil(lines.at(-1) ?? 0), top: LINE_HEIGHT * Math.max(0, lines.length - 1) };
  }

  /** Returns spaces that reserve the place of a picture. With `breaks` they fill the rest of a line and end it. */
  static getBlankStr(width: number, breaks = false): string {
    const blank = ChatNewUtil.#widthOf(SPACE_CODE);
    const run = (count: number, end = '') => `<font size='${FONT_SIZE}'>${' '.repeat(count)}${end}</font>`;
    // Rounded down, so that the spaces don't continue on the next line.
    if (breaks) return run(Math.floor(width / blank), '\n');
    if (width !== EMOJI_WIDTH) return run(Math.ceil(width / Math.floor(blank)));
    ChatNewUtil.EMOJI_BLANK ||= run(Math.ceil(EMOJI_WIDTH / Math.floor(blank)));
    return ChatNewUtil.EMOJI_BLANK;
  }

  /**
   * Fills a message's template. The values come from other players, so they are escaped, and can contain only items and
   * emoji.
   *
   * @param fills values of the numbered placeholders
   * @param qualities qualities whose colours replace the "#quality#" marks, in order
   * @param lists indices of placeholders with a list of names and qualities
   * @param ids items that the names of a placeholder link to
   */
  static formatMsg(
    template: string,
    fills?: unknown[],
    qualities?: Record<number, number> | number[],
    lists?: number[],
    ids?: Record<number, Ids> | Ids[],
    onDark = false,
  ): string {
    if (!fills?.length) return template;
    const words = fills.map((fill, index) => {
      const text = String(fill ?? '');
      const targets = (ids as Record<number, Ids> | undefined)?.[index];
      if (text && lists?.includes(index)) return ChatNewUtil.getMultiQualityStr(text, targets, onDark);
      if (text && targets !== undefined) return `<font${linkAttribute([targets].flat()[0])}>${escapeText(text)}</font>`;
      return escapeChatText(text);
    });
    return Object.values(qualities ?? {})
      .filter(Boolean)
      .reduce<string>(
        (text, quality) => text.replace('#quality#', ChatNewConfig.getChatQualityColor(quality, onDark)),
        StringUtils.format(template, ...words),
      );
  }

  /**
   * Returns the text that a player typed, cut at twice the channel's limit, so that no message can fill the window. The
   * limit itself would be too short, as the id of a linked item may be longer than its name.
   */
  static typedIn({ c = WORLD_CHANNEL, msg = '' }: Pick<MessageText, 'c' | 'msg'>): string {
    const most = 2 * (ChatNewConfig.chat_base[c]?.maxchar ?? Number.POSITIVE_INFINITY);
    return msg.length > most ? `${msg.slice(0, most)}…` : msg;
  }

  /** Returns a message as markup. All texts are escaped, except for templates, notices and system messages. */
  static markupOf(message: MessageText, onDark = false): string {
    const { t, temp = 0, msg = '', f, q, mq, ts } = message;
    const typed = escapeChatText(ChatNewUtil.typedIn(message));
    if (t === WORDS || t === HORN) return typed;
    const notice = ChatNewConfig.chat_notice[temp]?.noticecontent;
    const template =
      t === SHARE ? (ChatNewConfig.chat_share[temp]?.noticecontent ?? '') : t === SYSTEM ? msg || notice : notice;
    return ChatNewUtil.formatMsg(template ?? (t === NOTICE ? msg : typed), f, q, mq, ts, onDark);
  }

  /** Returns names in the colours of their qualities, from "name:quality;name:quality". */
  static getMultiQualityStr(fill: string, ids?: Ids, onDark = false): string {
    const targets = ids === undefined ? [] : [ids].flat();
    return fill
      .split(';')
      .map((entry, index) => {
        const [name, quality] = entry.split(':');
        const color = ChatNewConfig.getChatQualityColor(Number(quality), onDark);
        return `@style<font${linkAttribute(targets[index])} color='${color}'>${escapeText(name)}</font>@`;
      })
      .join('、');
  }

  // ---- channels ----------------------------------------------------------------------------------------------------

  /** View ids by channel: the tabs, and the chats of game modes. */
  static readonly VIEWS: Record<number, number> = { ...TABS, 7: 20147, 8: 41800, 9: 45014, 10: 45015, 11: 45210 };

  /** Channels of chats that are part of a mode's window, by view id. */
  static readonly PARTS: Record<number, number> = { 40814: 7, 40812: 8 };

  static getViewIdByChannel(channel: number): number {
    return TABS[channel] ?? TABS[WORLD_CHANNEL]!;
  }

  static getChannelByViewId(view: number): number {
    const channel = Object.entries(ChatNewUtil.VIEWS).find(([, shown]) => shown === view)?.[0];
    return Number(channel ?? ChatNewUtil.PARTS[view] ?? WORLD_CHANNEL);
  }

  /** Whether the player can write in the channel of a view. With `showTips` a toast shows the reason if not. */
  static beforeSendMsgCheck(view: number, showTips = true): boolean {
    return ChatNewUtil.maySpeak(ChatNewUtil.getChannelByViewId(view), showTips);
  }

  static maySpeak(channel: number, showTips = true): boolean {
    if (!ChatNewConfig.chatCanOpen(channel, showTips)) return false;
    const level = ChatNewConfig.chat_base[channel]?.speaklevel ?? 0;
    const may = (App.UserData.find('avatar')?.level ?? 0) >= level;
    if (!may && showTips) ui.toast(App.tr(1098, level));
    return may;
  }

  static getShareIcon(channel: number): string {
    return SHARES[channel]?.[0] ?? '';
  }

  static getShareDesc(channel: number): string {
    return SHARES[channel] ? App.tr(SHARES[channel][1]) : '';
  }
}
