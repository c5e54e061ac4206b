/** Where things stand in the scenes of modes: skins and screens put stages, squads and fighters there. */

type Spot = [x: number, y: number];

/** All scenes; on taller phones they are cut at the sides, never stretched. */
export const SCENE = { width: 720, height: 1280 };

/** Stations on the road of a map, from the lowest on. The road goes on in the next map above. */
export const ROAD: Spot[] = [
  [220, 1130],
  [500, 985],
  [215, 835],
  [490, 680],
  [225, 525],
  [500, 375],
  [300, 215],
];

/** Rooms of a tower, from the ground on: the middle of each floor. A board for its name hangs `board` above that. */
export const FLOORS = { step: 232, board: 174, room: { width: 224, height: 124 } };
export const ROOMS: Spot[] = [0, 1, 2, 3, 4].map(floor => [360, 1190 - floor * FLOORS.step]);

/** Ways between two camps: middles of the lanes, where they begin and end, and the river that they cross by bridges. */
export const LANES = { x: [140, 360, 580], from: 1090, to: 250, river: 660 };

/** Cells of boards are drawn in this size. */
export const CELL = 72;

/** Days on their road, of 652 by 336: cells of 124 by 132, from their upper left corners; the second row leads back. */
export const DAYS: Spot[] = [0, 1, 2, 3, 4, 5, 6, 7].map(day => [
  14 + (day < 4 ? day : 7 - day) * 167,
  day < 4 ? 22 : 182,
]);

/** Checkpoints on the road of a land of 612 by 760, from the lowest on. */
export const OUTPOSTS: Spot[] = [
  [150, 690],
  [452, 590],
  [160, 452],
  [448, 318],
  [196, 186],
];
/** Where the road from one of them to the next lies. */
export const between = (from: number) => {
  const [[x0, y0], [x1, y1]] = [OUTPOSTS[from]!, OUTPOSTS[from + 1]!];
  return { x: Math.min(x0, x1), y: y1, width: Math.abs(x1 - x0), height: y0 - y1 };
};

/** Stages of a march, between two bars that tell of it. */
export const MARCH: Spot[] = [
  [500, 908],
  [215, 800],
  [490, 690],
  [225, 575],
  [500, 458],
];

/** A town that is built house by house: on its picture, the middle of each foot, and the building's size. */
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
