import type { KV } from '../../core/kv';

/** Somebody's men on a road; their place in the lane's list is the row on which they stand. */
export interface Squad {
  aid: number;
  name: string;
  svrName: string;
  /** Health, from 0 to 1. */
  hp: number;
  /** What his badge says. */
  mk?: string;
}

export interface Lane {
  c: number;
  /** By which it is asked for. */
  s: number;
  /** How many stand in it. */
  an: number;
  /** Enemies have come through: told once. */
  flag?: boolean;
  pvo?: Record<number, Squad>;
}

/** One side: its servers, its morale, and its lanes "0", "1" and "2" from the left. */
export interface Camp {
  c: number;
  svrn?: string[];
  mira?: number;
  rvo?: Record<string, Lane>;
}

/** Something that lies on lane 1, 2 or 3: powder, a whirlwind or a chest. */
export interface Find {
  x: number;
  y: number;
  tid: number;
}

export interface Ranked {
  n: string;
  svrn?: string;
  v: number;
  /** His camp's name. */
  cn?: string;
  app?: { h?: number; hb?: number; n?: string; sa?: string };
}

export interface Ranking {
  rvos?: Ranked[];
  me?: Ranked;
  r?: number;
}

/** What happened on the roads: who beat whom, or what somebody came upon. */
export interface Report {
  rid?: number;
  win?: number;
  fill1?: string;
  fill2?: string;
  tid?: number;
}

/** How the last battle ended for a camp. */
export interface CampResult {
  con: number;
  rvos?: Ranked[] | Record<string, Ranked>;
}

export interface LastResult {
  win?: CampResult;
  lose?: CampResult;
}

/** What the server tells while it runs, besides what has changed in the record. */
export interface News {
  s?: number;
  psc?: number;
  win?: number;
  /** What gave the points, and the goods from a chest. */
  e?: number;
  rw?: KV[];
  /** Where squads meet, by lane 1, 2 or 3. */
  fcells?: Record<string, number>;
  /** Finds that are used up. */
  es?: Find[];
}
