/** A member's research that the player can help with. */
export interface HelpEntry {
  aid: number;
  n: string;
  /** Name of the skill, and its next level. */
  sn: string;
  lv: number;
  /** Number of received helps, and whether the player has helped. */
  t: number;
  h: number;
  /** Head, frame, title and level. */
  yp: { h: number; hb: number; tl: number; l: number };
}

/** The player's skills and current research. All times are remaining times in ms. */
export interface ScienceRes {
  /** Levels by skill, and a single changed level. */
  sl?: Record<number, number>;
  slv?: { k: number; v: number };
  /** The researched skill, the remaining time, and the time until it can be cancelled. */
  si?: number;
  cd?: number;
  cl?: number;
  /** Whether the free speed-up has been used. */
  u?: number;
  /** Research of other members, number of the player's helps today, and time until the next request. */
  sh?: HelpEntry[];
  hn?: number;
  hcd?: number;
  /** Changed reminders in the list of today's tasks, by number. */
  pg?: Record<number, unknown>;
}
