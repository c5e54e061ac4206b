import type { KV } from '../../core/kv';

/** A player's squad on a road. Its key in the lane's list is its row. */
export interface Squad {
  aid: number;
  name: string;
  svrName: string;
  /** Health, from 0 to 1. */
  hp: number;
  /** Text of its badge. */
  mk?: string;
}

export interface Lane {
  /** Number of the camp. */
  c: number;
  /** Number of the lane for requests, from 1. */
  s: number;
  /** How many squads are in it. */
  an: number;
  /** Set once when enemies have broken through. */
  flag?: boolean;
  /** Squads by row. */
  pvo?: Record<number, Squad>;
}

/** A camp: its servers, its morale, and its lanes "0", "1" and "2" from the left. */
export interface Camp {
  c: number;
  svrn?: string[];
  mira?: number;
  rvo?: Record<string, Lane>;
}

/** An object on lane 1, 2 or 3 (`x`), in row `y`: powder, a whirlwind or a chest, by its type `tid`. */
export interface RoadObject {
  x: number;
  y: number;
  tid: number;
}

/** A player in a ranking: name, server, and points or beaten enemies. */
export interface Ranked {
  n: string;
  svrn?: string;
  v: number;
  /** Name of the player's camp. */
  cn?: string;
  /** Head, frame, name and server. */
  app?: { h?: number; hb?: number; n?: string; sa?: string };
}

/** A ranking, with the player's own row and place. */
export interface Ranking {
  rvos?: Ranked[];
  me?: Ranked;
  r?: number;
}

/** A report: the result of a fight, or which object a player has used. */
export interface Report {
  /** Id of the fight, for a replay, and which of the two players has won it (1 or 2). */
  rid?: number;
  win?: number;
  /** Names of the players, and the type of the object. */
  fill1?: string;
  fill2?: string;
  tid?: number;
}

/** Result of the last battle for a camp: the camp's number, and its best players. */
export interface CampResult {
  con: number;
  rvos?: Ranked[] | Record<string, Ranked>;
}

export interface LastResult {
  win?: CampResult;
  lose?: CampResult;
}

/** Content of pushes during the battle, besides the changes of the record. */
export interface BattleUpdate {
  /** Phase, the player's points, and whether the player's camp has won (1). */
  s?: number;
  psc?: number;
  win?: number;
  /** Source of the points, and the items from a chest. */
  e?: number;
  rw?: KV[];
  /** Rows in which squads fight, by lane 1, 2 or 3. */
  fcells?: Record<string, number>;
  /** Objects that were used. */
  es?: RoadObject[];
}
