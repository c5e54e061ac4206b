import type { LineUp } from '../../hero/Hero';

/** Whether there is a boss, none at the moment, or none on this server. */
export const Rest = { UP: 0, RESTING: 1, CLOSED: 2 } as const;

/** Types of skills: the boss's own, and those that raise his difficulty. */
export const UnioBossSkillType = { CORE: 1, DIFFCULT: 2 } as const;

/** The boss in the server's records. Pushes and replies contain only changed fields. */
export interface UnioBossInfo {
  /** Id and level of the boss, or `null` while there is none. */
  lb?: { id: number; lv: number } | null;
  /** A value of `Rest`. */
  rest?: number;
  /** 1 while the boss can be challenged. */
  st?: number;
  /** Seconds until the boss can be challenged, until he leaves, or until the next one arrives. */
  cd?: number;
  /** Time until the next bosses in ms, by type. */
  bcd?: Record<number, number>;
  /** Number of bought and used attempts. */
  b?: number;
  c?: number;
  /** The player's score. */
  p?: number;
  /** Levels of the difficulty skills. */
  sds?: Record<number, number>;
  /** Line-up of the last fight. */
  ar?: LineUp;
}

/** An entry of a leaderboard: place (-1 for none), id, names of the player and the legion, score, server. */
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
  /** Id of the squad. */
  npc: number;
  score: number;
}

/** A level of a difficulty skill. */
export interface SkillLevelRow {
  id: number;
  skill: number;
  level: number;
  name: string;
  icon: string;
  /** Only bosses above this level have the skill. */
  unlock: number;
  desc: string;
  score: number;
}

export interface RewardRow {
  startrk: number;
  endrk: number;
  title?: string;
  items: string;
  /** Rewards for one type of boss: "type,id:count|…". */
  prize?: string;
}
