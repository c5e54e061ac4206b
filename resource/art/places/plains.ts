/** Positions on the maps of the central plains. Painters, tables and the cells of maps all use these. */

/** Size of the country's map, which consists of three pictures side by side. */
export const COUNTRY = { width: 2160, height: 1760, part: 720 };

/** Cities by number. The first digit is the level: 1 is the capital, and 4 is the home of a camp (a side in the war). */
export const CITIES: Record<number, [x: number, y: number]> = {
  101: [1080, 890],
  201: [590, 880],
  202: [1080, 470],
  203: [1580, 880],
  204: [1080, 1370],
  301: [640, 480],
  302: [1520, 490],
  303: [820, 1130],
  304: [1340, 1120],
  305: [620, 1370],
  306: [1540, 1380],
  401: [1930, 450],
  402: [220, 1340],
  403: [1940, 1360],
  404: [220, 470],
};

export const ROADS: [number, number][] = [
  [404, 301],
  [301, 202],
  [202, 302],
  [302, 401],
  [404, 201],
  [201, 101],
  [101, 203],
  [203, 401],
  [402, 201],
  [402, 305],
  [305, 204],
  [204, 306],
  [306, 403],
  [403, 203],
  [101, 202],
  [303, 101],
  [303, 305],
  [304, 101],
  [304, 306],
];

/** The map where players gather before the march: an open area in a palisade, with no obstacle on straight paths. */
export const CAMP = {
  width: 1056,
  height: 1792,
  /** Height of an extra strip at the bottom, visible only beside the lower bar in wide windows. Nobody walks there. */
  below: 170,
  /** Middle of the walkable area, and half its width and height. */
  middle: { x: 576, y: 928 },
  reach: { x: 456, y: 704 },
  /** Shape of the area, as in `Ground`: flatter than an ellipse at its corners, where the tents are. */
  round: 1.55,
  /** The upper left corner of the gate's picture. */
  gate: { x: 526, y: 250 },
};
