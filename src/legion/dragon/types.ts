/** One of those who have hurt a chapter's boss, who did most first. */
export interface DamageRank {
  id: number;
  n: string;
  lv: number;
  d: number;
}

/** A chapter of the legion's dungeon: one boss for all members. */
export interface Chapter {
  oid: number;
  /** What is left of its life, from 1 to 0. */
  hpp: number;
  rl: DamageRank[];
  /** What the player's last fight has cost it. */
  ld: number;
  /** Life of those who stand there, by place. */
  posHpp: Record<number, number>;
}

export interface UnioDragonInfo {
  /** The chapter that was asked for; 0 for the present one. */
  oid: number;
  d: Chapter;
  /** How often the legion was strengthened, and the seconds that this lasts. */
  b: number;
  cd: number;
}

declare module '../types' {
  interface UnioInfo {
    /** The dungeon's attempts: used, and bought. */
    cn?: number;
    bn?: number;
    fn?: number;
    /** Chapters before this one are closed to the player. */
    dm?: number;
    /** 1 silences the dungeon's dot. */
    ap?: number;
  }
}
