import type { Countdown } from '../../core/countdown';
import type { KV } from '../../core/kv';

/** How a field is. */
export enum Field {
  EMPTY = -1,
  GROWING = 0,
  PESTS = 1,
  DROUGHT = 2,
}

export interface Convoy {
  id: number;
  /** Its owner, his server and his power. */
  n: string;
  sa: string;
  sc: number;
  /** Grain and how much of it. */
  c: number;
  num: number;
  /** Milliseconds on the road when the server sent it; `left` counts them down. */
  cd: number;
  left: Countdown;
  /** Escorted. */
  f?: number;
  /** How often it was robbed. */
  rn?: number;
  /** Why this player may not rob it. */
  r?: number;
}

export interface FriendField {
  fid: number;
  n: string;
  cid: number;
  st: Field;
}

/** What became of a convoy. */
export interface ConvoySummary {
  c: number;
  base?: KV;
  tax?: KV;
  extra?: KV;
  rps?: Robbery[];
}

export interface Robbery {
  ty: number;
  args: string[];
  coachId: number;
}

/** What became of a crop. */
export interface HarvestSummary {
  id: number;
  ob: number;
  lo: number;
  hp?: Record<number, number>;
  hd?: Record<number, number>;
}

/** A line of the farm's records. */
export interface FarmRecord {
  t: number;
  ht: number;
  ho: number;
  n: string;
}

export interface ConvoyRecord {
  t: number;
  n: string;
  c: number;
}

export interface RobberyRecord {
  ti: number;
  t: number;
  args: string[];
  fid: number | string;
  ty: number;
  target?: number;
}

/** Replies and pushes carry any part of the farm, and some more. */
export interface FarmBody {
  [key: string]: any;
  sm?: ConvoySummary;
  reps?: FarmRecord[];
  trs?: ConvoyRecord[];
  pps?: RobberyRecord[];
  sps?: RobberyRecord[];
}
