import type { FightReport } from '../../battle/report';
import type { Countdown } from '../../core/countdown';
import type { KV } from '../../core/kv';
import type { Spot } from '../shared/map/MapFigures';

/** The visible data of a player: appearance, name and faction. */
interface VisiblePlayer {
  as: number;
  n: string;
  bl: number;
}

/** A player in the camp. */
export interface CentralPlainsPosVo extends VisiblePlayer, Spot {}

/** A march between two points of the country. `mv` is the share that was completed when the server sent the record. */
export interface CentralPlainsMoveVo extends VisiblePlayer {
  sx: number;
  sy: number;
  ex: number;
  ey: number;
  mv: number;
  /** Target city. */
  cid: number;
  /** Counts the time since the record arrived. */
  age?: Countdown;
}

export interface CentralPlainsCityVo {
  id: number;
  /** Master of the city: id, portrait, name, strength, and remaining health from 0 to 1. */
  hid?: number;
  h?: number;
  chn?: string;
  sc?: number;
  hp?: number;
  /** Faction that holds the city. */
  bl?: number;
  /** Ids of the players inside. */
  pnl?: number[];
  /** Whether players can enter the city, and the milliseconds until then, which `opens` counts down. */
  ul?: unknown;
  lcd?: number;
  opens?: Countdown;
  /** Set if a fight has just taken place. */
  ft?: unknown;
}

/** A player in a city: id, name, portrait, strength, and remaining health from 0 to 1. */
export interface CentralPlainsMemberVo {
  aid: number;
  n: string;
  h: number;
  sc: number;
  hp?: number;
}

/** Player who receives a city's taxes until the next war, and whether taxes are ready. */
export interface CentralPlainsTaxVo {
  id: number;
  hd?: CentralPlainsMemberVo;
  tk?: number | boolean;
}

/** A player in the ranking: place, name, server, points and faction. */
export interface CentralPlainsRankVo {
  r: number;
  n: string;
  sn: string;
  p: number;
  con: number;
}

/** A page of the ranking, the player's own row, and the number of pages. */
export interface RankPage {
  as?: CentralPlainsRankVo[];
  me?: CentralPlainsRankVo;
  allPage?: number;
}

/** Kind of a fight's result, for which `showTips` has a text, and the opponent's name in that text. */
export interface CentralPlainsFightTips {
  tips?: number;
  en?: string;
}

/** A fight: its report, the gained items, and the player's points. */
export interface PlainsFight extends CentralPlainsFightTips {
  fr?: FightReport;
  ob?: KV[];
  p?: number;
  /** Milliseconds until the next reward of the player's city. */
  recd?: number;
  /** Set if the player is sent back to the camp. */
  faes?: { map?: unknown; pr?: Record<number, CentralPlainsPosVo> };
}

/** Result of the war: the places of the factions, and the ranking of players. */
export interface PlainsEnd {
  cl?: { con: number; r: number }[];
  rank?: RankPage;
}

/** A city, the id of its master, and all players inside. */
export interface Garrison {
  cid: number;
  hd?: number;
  ohd?: CentralPlainsMemberVo[];
}
