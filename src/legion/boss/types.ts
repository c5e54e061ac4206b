import type { LineUp } from '../../hero/Hero';

/** Whether there is a boss, none at the moment, or none on this server. */
export const Rest = { UP: 0, RESTING: 1, CLOSED: 2 } as const;

/** Types of skills: the boss's own, and those that raise his difficulty. */
export const UnioBossSkillType = { CORE: 1, DIFFCULT: 2 } as const;

/** The boss in the server's records. Pushes and replies contain only changed fields. */
export interface UnioBossInfo {
  lb?: { id: number; lv: number } | null;
  rest?: number;
  /** 1 while the boss can be challenged. */
  st?: number;
  /** Remaining time of the phase in seconds. */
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

/** An entry of a leaderboard. `r` is the place; -1 means none. */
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
