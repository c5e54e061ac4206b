/** Phases of the quiz. */
export const QuizPhase = { WAITING: 0, OPENED: 1, ASKED: 2, ANSWERED: 3, OVER: 4 } as const;

/** One of the best players of the last quiz: name, server and figure. */
export interface Champion {
  n: string;
  sa: string;
  as: number;
}

/** Changes of the quiz. Fields that have not changed are missing. */
export interface QuizUpdate {
  /** Phase. */
  s?: number;
  /** Id and number of the question, the right answer, and the player's answer. */
  qi?: number;
  qn?: number;
  ra?: number;
  ma?: number;
  /** How many players have chosen each answer. */
  ac?: Record<number, number>;
  /** Rewards. */
  ob?: { k: number; v: number }[];
  /** Only set by the client: see the data in `mode.ts`. */
  hit?: boolean;
  sent?: boolean;
  barred?: boolean;
}
