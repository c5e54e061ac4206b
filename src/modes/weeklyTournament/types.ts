import type { SharedHero } from '../../hero/Hero';

/** Phases of the week. */
export const TournamentPhase = { CLOSED: -1, RESTING: 0, SEATS: 1, GROUPS: 2, FINALS: 3, OVER: 4 } as const;

/** Holder of a seat: id, name, server, power, head, frame, level, and details of the shared generals by type. */
export interface Seat {
  i: number;
  n: string;
  sa: string;
  p: number;
  h: number;
  hb: number;
  l: number;
  osl?: Record<number, SharedHero>;
}

/** A fight for a seat: winner, loser, previous holder, and report. */
export interface SeatFight {
  wi: number;
  wn: string;
  fi: number;
  fn: string;
  oi: number;
  rid: number;
}

/** A duel between two seats, and the one that has won. A player may be missing. */
export interface TournamentDuel {
  lef?: number;
  rig?: number;
  wr?: number;
  did: number;
}

/** Rounds of a bracket, each with its duels. */
export interface Bracket {
  rs?: { ds: TournamentDuel[] }[];
}

export interface General {
  tid: number;
  sr: number;
  lv: number;
}

/** One side of the duel for bets: seat, player, generals, and the points that were bet on it. */
export interface TournamentSide {
  pos: number;
  oa: { i: number; n: string; p: number };
  ohl: General[];
  n: number;
}

/** The duel on which players can bet, and the seat on which this player has bet. */
export interface BetDuel {
  l: TournamentSide;
  r: TournamentSide;
  m?: number;
  did: number;
}

/** Report of a duel: seats, generals, and the winner and report of each bout. */
export interface DuelReport {
  did: number;
  li: number;
  ri: number;
  lhs: General[];
  rhs: General[];
  wf: { k: number; v: number }[];
}

/** Champion of the last week: name, server and figure. */
export interface Champion {
  n: string;
  sa: string;
  as: number;
}
