/** The city's ground: high enough for the tallest phones, wider than any of them so that there is something to drag. */
export const CITY_MAP = { width: 960, height: 1920 };

export interface Place {
  /** Where the middle of the building's foot stands. */
  x: number;
  y: number;
  /** Its picture's size. */
  w: number;
  h: number;
}

/** From the gate upwards, as they stand on the map. */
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

/** The ground of wide stages, in nine tiles; the same city with more land to both sides. */
export const WIDE_MAP = { width: 2276, height: 1281 };

/** Where buildings stand on it: their middles, from the middle of the ground. */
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
