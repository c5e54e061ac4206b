import type { ItemRow, ShareData } from '../../ui';

/** Channels that the chat knows by number. Game modes contribute others (`channels`). */
export const ChatChannel = {
  CROSS: 1,
  WORLD: 2,
  LEGION: 4,
  PRIVATE: 5,
  SYSTEM: 6,
  EXAM: 7,
  CONTEST: 8,
  PLAINS: 12,
} as const;

/** Kinds of messages: typed texts, notices from a template, system texts, shares, and horns. */
export const ChatMessageKind = { WORDS: 1, NOTICE: 2, SYSTEM: 3, SHARE: 4, HORN: 5 } as const;

/** Sender of a message: name, server, legion, post there, and appearance. */
export interface ChatSender {
  n: string;
  sn?: string;
  ln?: string;
  jb?: number;
  /** Bubble, head, frame, title. */
  bb?: number;
  h?: number;
  hb?: number;
  t?: number;
  lv?: number;
  sid?: number;
}

export interface ChatMessage {
  id: number;
  /** Channel and kind. */
  c: number;
  t: number;
  /** Id of the sender, and his appearance at that time. */
  s: number;
  sAct: ChatSender;
  /** Time at which the message was sent, in milliseconds. */
  st: number;
  msg?: string;
  /** Template, the texts for its slots and their qualities, the slots with several names, and ids of linked items. */
  temp?: number;
  f?: unknown[];
  q?: Record<number, number>;
  mq?: number[];
  ts?: Record<number, number | number[]>;
  share?: ShareData;
  /** Whether the message also appears in a banner, and how fast it moves. */
  wo?: { r: number; sp: number };
  /** Cached height of its row. */
  renderH?: number;
}

/** Partner of a private conversation. */
export interface Partner {
  aid: number;
  n: string;
  lv?: number;
  h?: number | string;
  hb?: number;
  t?: number;
  bb?: number | null;
}

export interface PrivateChatThread {
  aid: number;
  act: Partner;
  /** How many messages are unread. */
  r: number;
  msgs: ChatMessage[];
}

/** A text that the player has not sent yet. */
export interface Draft {
  text: string;
  /** The item whose link is in the text. */
  item?: ItemRow;
  /** Id of the partner for whom a private text is meant. */
  partner?: number;
}

export interface ChatNoticeEntry {
  id: number;
  /** Title and text, which may contain markup. */
  title: string;
  context: string;
  showOrder: number;
  isRead: number | boolean;
}
