/** Where things stand in the burial chamber, on a stage of 720 by 1280. */

type Spot = readonly [x: number, y: number];

/** The middle of the door's foot, and its size. */
export const DOOR = { spot: [360, 452], width: 236, height: 250 } as const;

/** Where keepers have their feet; their master is the last, alone before the door. */
export const KEEPERS: readonly Spot[] = [
  [112, 604],
  [278, 640],
  [442, 640],
  [608, 604],
  [360, 640],
];

/** Upper left corners of slabs in the floor under which something may be found, by the server's numbers from 1 on. */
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
