import type { SharedHero } from '../../hero/Hero';

/** What the week has come to. */
export const TournamentPhase = { CLOSED: -1, RESTING: 0, SEATS: 1, GROUPS: 2, FINALS: 3, OVER: 4 } as const;

/** Who holds a seat: number, name, server, power, head, frame, level, and his generals to look at, by what they are. */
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

/** A fight for a seat: winner, loser, who had held it, and its report. */
export interface SeatFight {
  wi: number;
  wn: string;
  fi: number;
  fn: string;
  oi: number;
  rid: number;
}

/** Two seats against each other, and the one that has won; a player may be missing. */
export interface TournamentDuel {
  lef?: number;
  rig?: number;
  wr?: number;
  did: number;
}

export interface Bracket {
  rs?: { ds: TournamentDuel[] }[];
}

export interface General {
  tid: number;
  sr: number;
  lv: number;
}

/** One side of the duel on which players bet: seat, player, generals, and the points on him. */
export interface TournamentSide {
  pos: number;
  oa: { i: number; n: string; p: number };
  ohl: General[];
  n: number;
}

/** The duel on which players bet, and the seat on which the player has. */
export interface BetDuel {
  l: TournamentSide;
  r: TournamentSide;
  m?: number;
  did: number;
}

/** How a duel went: seats, their generals, and each bout's winner and report. */
export interface DuelReport {
  did: number;
  li: number;
  ri: number;
  lhs: General[];
  rhs: General[];
  wf: { k: number; v: number }[];
}

/** Last week's winner. */
export interface Champion {
  n: string;
  sa: string;
  as: number;
}
