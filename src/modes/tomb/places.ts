/** Positions in the burial chamber, on a stage of 720 by 1280. */

type Spot = readonly [x: number, y: number];

/** Centre of the door's lower edge, and its size. */
export const DOOR = { spot: [360, 452], width: 236, height: 250 } as const;

/** Positions of the keepers' feet. The last one is their master, alone in front of the door. */
export const KEEPERS: readonly Spot[] = [
  [112, 604],
  [278, 640],
  [442, 640],
  [608, 604],
  [360, 640],
];

/** Size of the slabs that may hide something, and their upper left corners by the server's numbers, starting with 1. */
export const SLAB = 88;
export const SLABS: readonly Spot[] = [
  [48, 676],
  [226, 706],
  [406, 706],
  [584, 676],
  [48, 790],
  [226, 820],
  [406, 820],
  [584, 790],
];
