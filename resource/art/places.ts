/** The city map, and where the middle of each building's foot stands on it. */
export const CITY_MAP = { width: 1440, height: 1600 };

export const CITY_PLACES = {
  guoqi: { x: 720, y: 640 },
  yz: { x: 400, y: 740 },
  xb: { x: 1050, y: 735 },
  jxg: { x: 720, y: 985 },
  tjp: { x: 330, y: 1030 },
  bwc: { x: 1115, y: 1025 },
  xs: { x: 480, y: 1275 },
  hd: { x: 975, y: 1280 },
};
