/** Phases of the war: none on this server, between wars, registration, preparation, fights. */
export const Phase = { CLOSED: -1, REST: 0, SIGN_UP: 1, READY: 2, FIGHT: 3 } as const;

/** The phase, and its remaining time in ms. */
export interface UnioBattleStateInfo {
  st: number;
  cd: number;
  /** Whether the war is in today's list of modes. */
  yg?: number;
  [key: string]: unknown;
}

/** A duel of the player's legion: its member `n`, the opponent `en`, and their heads and levels. */
export interface WarDuel {
  fid: number | string;
  aid: number;
  n: string;
  ic: number;
  lv: number;
  en: string;
  eic: number;
  elv: number;
  /** Whether the legion's member won, and the number of his victories. */
  iw?: number | boolean;
  w?: number;
}

/** A turn of the legion. */
export interface TurnRecord {
  t: number;
  /** Name of the opposing legion; missing in a bye. */
  n?: string;
  bye?: number | boolean;
  /** Missing until the turn is decided. */
  win?: number | boolean;
  rank?: number;
  /** Duels, newest first. */
  fr: WarDuel[];
}

/** A participant: id, name, combat power, health and victories. */
export interface WarMember {
  aid: number;
  n: string;
  s: number;
  /** Remaining health from 0 to 1. */
  hp: number;
  win: number;
}

/** A top legion, with the head and name of its leader. */
export interface Leader {
  ln: string;
  hic: number;
  hn: string;
}

export interface UnioBattleInfo {
  /** Whether the player is registered and takes part, the war is over for him, and buffs are available. */
  sg?: number;
  ft?: number;
  fin?: number;
  rd?: number;
  turn?: number;
  /** Time until the turn's fights in ms. */
  tcd?: number;
  /** War points, and ids of the offered buffs. */
  p?: number;
  bf?: number[];
  /** How often the offer was refreshed. */
  rc?: number;
  /** Total bonuses from buffs, by attribute. */
  buat?: { k: number; v: number }[];
  top?: Leader[];
  /** The last turn with reports of all servers. */
  mxt?: number;
  /** The war of the player's legion: records by turn, and members by id. */
  ld?: { rec?: Record<number, TurnRecord>; mem?: Record<number, WarMember> };
  yg?: number;
  [key: string]: unknown;
}

/** News of a turn: its number, changed fields, a new duel, and a changed member. */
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

/** A duel in the reports of all servers. */
export interface OpenDuel {
  fid: number | string;
  lp: Fighter;
  rp: Fighter;
  /** Whether the left player won. */
  lw?: number | boolean;
}

/** A fight between two legions, with their servers, and the loser's rank. */
export interface Pairing {
  lln: string;
  lsn: string;
  rln: string;
  rsn: string;
  lw: number;
  rank: number;
  frvl: OpenDuel[];
}

/** The fights of a turn between all legions, and the last turn with such reports. */
export interface AllReports {
  mxt?: number;
  tfd: { t: number; fdl?: Pairing[] };
}

/** An entry of a leaderboard: a legion, or a player with his victories. */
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
  /** The player's own place; below 1 if he has none. */
  me: number;
}

/** State of the player's own generals: their total health and combat power, and each general. */
export interface OwnGeneralsState {
  thp: number;
  sc: number;
  sh: { uid: number; hid: number; lv: number; star: number; hp: number }[];
}

export interface SignUpEntry {
  avo: { h: number; l: number; p: number; n: string };
  vip: number;
  j: number;
  /** Whether the member is registered. */
  lw?: number | boolean;
  cd: number;
}
