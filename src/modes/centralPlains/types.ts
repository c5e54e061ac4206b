import type { FightReport } from '../../battle/report';
import type { Countdown } from '../../core/countdown';
import type { KV } from '../../core/kv';
import type { Spot } from '../shared/map/MapFigures';

/** Somebody as others see him: his appearance, name and camp. */
interface Shown {
  as: number;
  n: string;
  bl: number;
}

/** A player in the camp. */
export interface CentralPlainsPosVo extends Shown, Spot {}

/** A march from one point of the country to another, a part of which was behind him when the server told it. */
export interface CentralPlainsMoveVo extends Shown {
  sx: number;
  sy: number;
  ex: number;
  ey: number;
  mv: number;
  /** The city that he marches to. */
  cid: number;
  /** When it was told, by the game's own clock. */
  told?: number;
}

export interface CentralPlainsCityVo {
  id: number;
  /** Its master: number, head, name, strength and what is left of it, from 0 to 1. */
  hid?: number;
  h?: number;
  chn?: string;
  sc?: number;
  hp?: number;
  /** The camp that holds it. */
  bl?: number;
  /** Who is in it. */
  pnl?: number[];
  /** Whether it can be entered, and the milliseconds until then. */
  ul?: unknown;
  lcd?: number;
  opens?: Countdown;
  /** There was a fight just now. */
  ft?: unknown;
}

export interface CentralPlainsMemberVo {
  aid: number;
  n: string;
  h: number;
  sc: number;
  hp?: number;
}

/** Who draws a city's tax until the next war, and whether some is ready. */
export interface CentralPlainsTaxVo {
  id: number;
  hd?: CentralPlainsMemberVo;
  tk?: number | boolean;
}

export interface CentralPlainsRankVo {
  r: number;
  n: string;
  sn: string;
  p: number;
  con: number;
}

export interface RankPage {
  as?: CentralPlainsRankVo[];
  me?: CentralPlainsRankVo;
  allPage?: number;
}

/** Which words tell of a fight, and what fills them. */
export interface CentralPlainsFightTips {
  tips?: number;
  en?: string;
}

export interface PlainsFight extends CentralPlainsFightTips {
  fr?: FightReport;
  ob?: KV[];
  p?: number;
  /** Milliseconds until the player's city brings something. */
  recd?: number;
  /** He is thrown back into the camp. */
  faes?: { map?: unknown; pr?: Record<number, CentralPlainsPosVo> };
}

/** How the war has ended. */
export interface PlainsEnd {
  cl?: { con: number; r: number }[];
  rank?: RankPage;
}

/** A city and those who are in it. */
export interface Garrison {
  cid: number;
  hd?: number;
  ohd?: CentralPlainsMemberVo[];
}
