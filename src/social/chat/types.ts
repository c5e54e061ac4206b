import type { ShareData } from '../../ui';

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

/** Kinds of messages: typed words, the game's own from a template or as written, something shared, and the horn. */
export const ChatMessageKind = { WORDS: 1, NOTICE: 2, SYSTEM: 3, SHARE: 4, HORN: 5 } as const;

/** Who speaks: name, server, legion and post there, and what he wears. */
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
  /** Sender, by number and as he looked. */
  s: number;
  sAct: ChatSender;
  /** Sent at, in milliseconds. */
  st: number;
  msg?: string;
  /** Template and what fills it: words, qualities, places with several names, and the items they lead to. */
  temp?: number;
  f?: unknown[];
  q?: Record<number, number>;
  mq?: number[];
  ts?: Record<number, number | number[]>;
  share?: ShareData;
  /** Shown across the screen too: whether, and how fast. */
  wo?: { r: number; sp: number };
  /** How high its row is, once it was measured. */
  renderH?: number;
}

/** The other one of a private talk. */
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
  /** How many are unread. */
  r: number;
  msgs: ChatMessage[];
}

export interface ChatNoticeEntry {
  id: number;
  /** Both may be markup. */
  title: string;
  context: string;
  showOrder: number;
  isRead: number | boolean;
}
