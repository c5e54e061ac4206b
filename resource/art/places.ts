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
  xb: { x: 268, y: 630, w: 210, h: 210 },
  guoqi: { x: 698, y: 616, w: 210, h: 230 },
  yz: { x: 480, y: 775, w: 270, h: 270 },
  hd: { x: 262, y: 856, w: 210, h: 210 },
  jxg: { x: 702, y: 862, w: 214, h: 246 },
  bwc: { x: 480, y: 985, w: 240, h: 180 },
  tjp: { x: 264, y: 1060, w: 214, h: 190 },
  xs: { x: 704, y: 1064, w: 220, h: 190 },
} satisfies Record<string, Place>;
