/** A member's research, as others see it who may help with it. */
export interface HelpEntry {
  aid: number;
  n: string;
  /** What is studied, and to which level. */
  sn: string;
  lv: number;
  /** Helps it has received, and whether one of them was the player's. */
  t: number;
  h: number;
  /** Head, frame, title and level. */
  yp: { h: number; hb: number; tl: number; l: number };
}

/** What the player has studied and studies now; times in milliseconds from when they came. */
export interface ScienceRes {
  /** Levels by skill, and one of them that has changed. */
  sl?: Record<number, number>;
  slv?: { k: number; v: number };
  /** The skill on the desk, what is left of it, and from when on it can be given up. */
  si?: number;
  cd?: number;
  cl?: number;
  /** Its free speed-up is used. */
  u?: number;
  /** Who can be helped, how often the player has helped, and when to ask again. */
  sh?: HelpEntry[];
  hn?: number;
  hcd?: number;
  /** Lines of today's list. */
  pg?: Record<number, unknown>;
}
