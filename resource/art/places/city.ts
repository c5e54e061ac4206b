/** Size of the city's map. It fills the tallest phones, and is wider than any of them, so that players can drag it. */
export const CITY_MAP = { width: 960, height: 1920 };

export interface Place {
  /** Middle of the building's lower edge. */
  x: number;
  y: number;
  /** Size of the building's picture. */
  w: number;
  h: number;
}

/**
 * Buildings from the back of the map to the front, which is also the order of drawing: treasury (`xb`), state
 * treasures, expeditions (`yz`), events (`hd`), recruitment (`jxg`), arena (`bwc`), smithy (`tjp`), market (`xs`).
 */
export const CITY_PLACES = {
  xb: { x: 268, y: 640, w: 210, h: 210 },
  guoqi: { x: 698, y: 630, w: 210, h: 230 },
  yz: { x: 480, y: 775, w: 270, h: 270 },
  hd: { x: 262, y: 856, w: 210, h: 210 },
  jxg: { x: 702, y: 862, w: 214, h: 246 },
  bwc: { x: 480, y: 985, w: 240, h: 180 },
  tjp: { x: 264, y: 1060, w: 214, h: 190 },
  xs: { x: 704, y: 1064, w: 220, h: 190 },
} satisfies Record<string, Place>;

/** Size of the map on wide stages, in nine tiles. It shows the same city with more land on both sides. */
export const WIDE_MAP = { width: 2276, height: 1281 };

/** Middles of the buildings on the wide map, relative to the middle of that map. */
export const WIDE_PLACES: Record<keyof typeof CITY_PLACES, { x: number; y: number }> = {
  xb: { x: -210, y: -225 },
  guoqi: { x: 215, y: -250 },
  yz: { x: 0, y: -130 },
  hd: { x: -180, y: -30 },
  jxg: { x: 190, y: -20 },
  bwc: { x: 0, y: 60 },
  tjp: { x: -180, y: 150 },
  xs: { x: 240, y: 150 },
};
