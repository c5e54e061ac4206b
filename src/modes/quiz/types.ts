/** What the evening has come to. */
export const QuizPhase = { WAITING: 0, OPENED: 1, ASKED: 2, ANSWERED: 3, OVER: 4 } as const;

/** One of the last evening's best: name, server and figure. */
export interface Champion {
  n: string;
  sa: string;
  as: number;
}

/** What messages say of the evening; they leave out what stays as it was. */
export interface Told {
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
