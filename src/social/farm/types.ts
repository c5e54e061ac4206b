import type { Countdown } from '../../core/countdown';
import type { KV } from '../../core/kv';

/** State of a field. */
export enum Field {
  EMPTY = -1,
  GROWING = 0,
  PESTS = 1,
  DROUGHT = 2,
}

export interface Convoy {
  id: number;
  /** Name, server and combat power of the owner. */
  n: string;
  sa: string;
  sc: number;
  /** Id and amount of the grain. */
  c: number;
  num: number;
  /** Milliseconds until the convoy arrives, as sent by the server. `left` counts them down. */
  cd: number;
  left: Countdown;
  /** Whether it is escorted. */
  f?: number;
  /** How often it was robbed. */
  rn?: number;
  /** Reason why this player may not rob it. */
  r?: number;
}

export interface FriendField {
  fid: number;
  n: string;
  cid: number;
  st: Field;
}

/** Result of a convoy. */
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

/** Result of a crop. */
export interface HarvestSummary {
  id: number;
  ob: number;
  lo: number;
  hp?: Record<number, number>;
  hd?: Record<number, number>;
}

/** Entry of the farm's records. */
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

/** Body of replies and pushes: any part of the farm, and further records. */
export interface FarmBody {
  [key: string]: any;
  sm?: ConvoySummary;
  reps?: FarmRecord[];
  trs?: ConvoyRecord[];
  pps?: RobberyRecord[];
  sps?: RobberyRecord[];
}
