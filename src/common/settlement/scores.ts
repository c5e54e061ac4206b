import type { Image, Label } from '../../engine';

/** A score and its change. */
export interface ScoreLine {
  integral: string | number;
  /** 1 up, -1 down. */
  intFlag: number;
  diffInt?: string | number;
}

/** Rotation that turns the arrow from right to up. */
const UP = -90;

export function showScore({ integral, intFlag, diffInt = '' }: ScoreLine, score: Label, arrow: Image, change: Label) {
  score.text = String(integral);
  arrow.rotation = UP * intFlag;
  change.text = String(diffInt);
}
