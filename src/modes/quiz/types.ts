/** Phases of the quiz. */
export const QuizPhase = { WAITING: 0, OPENED: 1, ASKED: 2, ANSWERED: 3, OVER: 4 } as const;

/** One of the best players of the last quiz: name, server and figure. */
export interface Champion {
  n: string;
  sa: string;
  as: number;
}

/** Fields of messages about the quiz, which `exam.data` explains. Unchanged ones are missing. */
export interface QuizUpdate {
  s?: number;
  qi?: number;
  qn?: number;
  ra?: number;
  ma?: number;
  ac?: Record<number, number>;
  ob?: { k: number; v: number }[];
  hit?: boolean;
  sent?: boolean;
  barred?: boolean;
}
