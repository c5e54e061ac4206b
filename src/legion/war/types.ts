/** Phases of the war: none on this server, peace, the call to arms, and two in which it is fought. */
export const Phase = { CLOSED: -1, REST: 0, SIGN_UP: 1, READY: 2, FIGHT: 3 } as const;

/** The phase, and the milliseconds that are left of it. */
export interface UnioBattleStateInfo {
  st: number;
  cd: number;
  /** Whether the war is on today's list. */
  yg?: number;
  [key: string]: unknown;
}

/** A duel of the own legion: its member `n`, his opponent `en`, and both their heads and levels. */
export interface WarDuel {
  fid: number | string;
  aid: number;
  n: string;
  ic: number;
  lv: number;
  en: string;
  eic: number;
  elv: number;
  /** The legion's member won, so many times by now. */
  iw?: number | boolean;
  w?: number;
}

/** What a turn brought the legion. */
export interface TurnRecord {
  t: number;
  /** The opposing legion; none in a bye. */
  n?: string;
  bye?: number | boolean;
  /** Unknown until it is decided. */
  win?: number | boolean;
  rank?: number;
  /** The newest first. */
  fr: WarDuel[];
}

export interface WarMember {
  aid: number;
  n: string;
  s: number;
  /** Health left, from 0 to 1. */
  hp: number;
  win: number;
}

/** A leading legion, and the head that stands for it. */
export interface Leader {
  ln: string;
  hic: number;
  hn: string;
}

export interface UnioBattleInfo {
  /** Signed up; takes part; the war is over for the player; buffs are sold. */
  sg?: number;
  ft?: number;
  fin?: number;
  rd?: number;
  turn?: number;
  /** Milliseconds until the turn is fought. */
  tcd?: number;
  /** War points, and what they can buy. */
  p?: number;
  bf?: number[];
  /** How often the offer was drawn anew. */
  rc?: number;
  buat?: { k: number; v: number }[];
  top?: Leader[];
  /** The last turn that has reports of all servers. */
  mxt?: number;
  /** The own legion's war, if it has one. */
  ld?: { rec?: Record<number, TurnRecord>; mem?: Record<number, WarMember> };
  yg?: number;
  [key: string]: unknown;
}

export interface FightPush {
  t: number;
  td?: Partial<TurnRecord>;
  frv?: WarDuel;
  mv?: WarMember;
}

interface Fighter {
  n: string;
  ic: number;
  lv: number;
  w: number;
}

/** A duel as all servers see it. */
export interface OpenDuel {
  fid: number | string;
  lp: Fighter;
  rp: Fighter;
  /** The left one won. */
  lw?: number | boolean;
}

/** Two legions that met, with their servers, and the loser's rank. */
export interface Pairing {
  lln: string;
  lsn: string;
  rln: string;
  rsn: string;
  lw: number;
  rank: number;
  frvl: OpenDuel[];
}

/** Of a legion, or of a member with his victories. */
export interface WarRank {
  sn: string;
  ln: string;
  n?: string;
  p?: number;
}

export interface WarRankPage {
  type: number;
  currPage: number;
  allPage: number;
  rk: WarRank[];
  /** The player's own place; below 1 there is none. */
  me: number;
}

/** The player's generals: health in all, power, and each of them. */
export interface CampState {
  thp: number;
  sc: number;
  sh: { uid: number; hid: number; lv: number; star: number; hp: number }[];
}

export interface SignUpEntry {
  avo: { h: number; l: number; p: number; n: string };
  vip: number;
  j: number;
  /** Signed up. */
  lw?: number | boolean;
  cd: number;
}
