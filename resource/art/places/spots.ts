/** Positions in the scenes of modes, where skins and screens place stages, squads and fighters. */

type Spot = [x: number, y: number];

/** Size of all scenes. Taller phones show less at the sides, and never a stretched picture. */
export const SCENE = { width: 720, height: 1280 };

/** Stations on the road of a map, from the bottom up. The road continues on the next map above. */
export const ROAD: Spot[] = [
  [220, 1130],
  [500, 985],
  [215, 835],
  [490, 680],
  [225, 525],
  [500, 375],
  [300, 215],
];

/** Height of a tower's floor. */
export const FLOOR_HEIGHT = 232;
/** Middle of each floor of a tower, from the ground up. */
export const ROOMS: Spot[] = [0, 1, 2, 3, 4].map(floor => [360, 1190 - floor * FLOOR_HEIGHT]);

/** Lanes between two camps: their middles, their start and end, and the river that they cross on bridges. */
export const LANES = { x: [140, 360, 580], from: 1090, to: 250, river: 660 };

/** Size of a board's cells. */
export const CELL = 72;

/** Upper left corners of the days on a road of 652 by 336. Each cell has 124 by 132, and the second row leads back. */
export const DAY_CELLS: Spot[] = [0, 1, 2, 3, 4, 5, 6, 7].map(day => [
  14 + (day < 4 ? day : 7 - day) * 167,
  day < 4 ? 22 : 182,
]);

/** Checkpoints on the road of a land of 612 by 760, from the bottom up. */
export const OUTPOSTS: Spot[] = [
  [150, 690],
  [452, 590],
  [160, 452],
  [448, 318],
  [196, 186],
];
/** Returns the area of the road between a checkpoint and the next one. */
export const between = (from: number) => {
  const [[x0, y0], [x1, y1]] = [OUTPOSTS[from]!, OUTPOSTS[from + 1]!];
  return { x: Math.min(x0, x1), y: y1, width: Math.abs(x1 - x0), height: y0 - y1 };
};

/** Stages of a march, between the two bars with its texts. */
export const MARCH: Spot[] = [
  [500, 908],
  [215, 800],
  [490, 690],
  [225, 575],
  [500, 458],
];

/** Size of the town's picture, and its building sites: the middle of the lower edge, and the size of the building. */
export const TOWN: {
  width: number;
  height: number;
  sites: [x: number, foot: number, width: number, height: number][];
} = {
  width: 652,
  height: 400,
  sites: [
    [196, 236, 150, 62],
    [470, 234, 160, 78],
    [84, 296, 150, 94],
    [572, 296, 150, 88],
    [226, 316, 120, 102],
    [440, 322, 96, 136],
    [104, 372, 176, 133],
    [552, 374, 190, 106],
    [326, 398, 652, 64],
  ],
};
