import type { LineUp } from '../../hero/Hero';

/** Whether a legion's boss is up. */
export const Rest = { UP: 0, RESTING: 1, CLOSED: 2 } as const;

/** The two kinds of a boss's skills: his own, and those that make him harder. */
export const UnioBossSkillType = { CORE: 1, DIFFCULT: 2 } as const;

/** The boss as the server knows him; pushes and replies bring what has changed. */
export interface UnioBossInfo {
  lb?: { id: number; lv: number } | null;
  rest?: number;
  /** 1 while he can be challenged. */
  st?: number;
  /** Seconds left of this phase. */
  cd?: number;
  /** Milliseconds until others come, by their type. */
  bcd?: Record<number, number>;
  /** Tries bought and used. */
  b?: number;
  c?: number;
  /** The player's score. */
  p?: number;
  /** Levels of the skills that make him harder. */
  sds?: Record<number, number>;
  /** Who fights him. */
  ar?: LineUp;
}

/** Somebody who has hurt him; `r` is his place on the board, -1 for none. */
export interface BossRank {
  r: number;
  i?: number;
  n?: string;
  ln?: string;
  p?: number;
  sn?: string;
}

export interface BossRow {
  id: number;
  type: number;
  npc: number;
  score: number;
}

/** A level of a skill that makes a boss harder. */
export interface SkillLevelRow {
  id: number;
  skill: number;
  level: number;
  name: string;
  icon: string;
  /** Bosses above this level have it. */
  unlock: number;
  desc: string;
  score: number;
}

export interface RewardRow {
  startrk: number;
  endrk: number;
  title?: string;
  items: string;
  /** What only one type of boss brings: "type,id:count|…". */
  prize?: string;
}
