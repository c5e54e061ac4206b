import type { Image, Label } from '../../engine';

/** A score, and how it has changed. */
export interface ScoreLine {
  integral: string | number;
  /** 1 up, -1 down. */
  intFlag: number;
  diffInt?: string | number;
}

/** The picture points to the right; turned back by this it points up. */
const UP = -90;

export function showScore({ integral, intFlag, diffInt = '' }: ScoreLine, score: Label, arrow: Image, change: Label) {
  score.text = String(integral);
  arrow.rotation = UP * intFlag;
  change.text = String(diffInt);
}
