import { type Display, stopTweens, tween } from '../../engine';

/** Offsets from the normal position, and the duration of each step. */
const TREMOR: [x: number, y: number, ms: number][] = [
  [3, 2, 33],
  [1, 1, 33],
  [-3, -1, 67],
  [-2, 0, 33],
  [3, 4, 33],
  [-1, 0, 67],
  [-4, -2, 33],
  [0, 0, 34],
];

/** Shakes the ground after a critical hit. Moves the anchor, because a new position would cause a layout pass. */
export function tremble(ground: Display): void {
  stopTweens(ground);
  const chain = tween(ground);
  for (const [x, y, ms] of TREMOR) chain.to({ anchorOffsetX: -x, anchorOffsetY: -y }, ms);
}
