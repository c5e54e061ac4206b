import type { KV } from '../core/kv';

/** What is worn, by slot. */
export type Worn = Record<number, number>;

/** Attributes by where they come from; the numbers of the sources are the server's. */
export type Sources = Record<number, { ats: KV[] }>;

/** A line-up: generals by place, 1 to 3 in front and 4 to 6 behind; 0 is nobody. */
export type LineUp = Record<number, number>;

/** How far a general's potential and practice have come. */
export interface Practice {
  /** Points that trainings use up. */
  po?: number;
  /** Potentials by their number, and what the last training would change: it waits to be kept or dropped. */
  pv?: Record<number, number>;
  ap?: Record<number, number>;
  /** All that went into trainings. */
  fc?: KV[];
  /** Pellets eaten, by item. */
  pt?: Record<number, number>;
  /** Step within the stage, the stage, and the progress of its advance. */
  pl?: number;
  ps?: number;
  b?: number;
}

/** A general as the server knows him. */
export interface Hero {
  /** His own number; `tid` says which general he is. */
  id: number;
  tid: number;
  lv: number;
  /** Rank and star. */
  sg: number;
  sr: number;
  /** 1 when the player has locked him. */
  lc?: number;
  /** Power that no attribute gives. */
  s?: number;
  /** His own attributes, and what he gives to those beside him by country; 0 is everybody. */
  tav?: Sources;
  cav?: Sources;
  /** Equipment by kind; tools, souls, books, talismans and fates by their own numbers; one artifact. */
  pe?: Worn;
  pt?: Worn;
  ps?: Worn;
  pb?: Worn;
  psy?: Worn;
  pfy?: Worn;
  paf?: number;
  ppv?: Practice;
}

/** A war soul: its own number, and its kind. */
export interface Soul {
  id: number;
  tid: number;
}

/** A general who is not the player's own, with what he wears spelled out. */
export interface SharedHero {
  tid: number;
  lv: number;
  sr: number;
  sg: number;
  /** Combat power. */
  sc: number;
  attr: { ats: KV[] };
  pe?: Worn;
  pt?: Record<number, { tid: number; slv: number; plv: number }>;
  paf?: { tid: number; slv: number };
  ps?: Record<number, { tid: number }>;
  pb?: Record<number, { tid: number; lv: number; exp: number }>;
  sy?: Record<number, { tid: number; lv: number; star: number; step?: number }>;
  pf?: Worn;
}

/** Which general of somebody else's line-up to look at. */
export interface LookRequest {
  type: number;
  key: number | string;
  pos: number;
}

/** What a rebirth would give back, or gave. */
export interface Rebirth {
  ty: number;
  ob?: KV[];
  hv?: Hero;
}
