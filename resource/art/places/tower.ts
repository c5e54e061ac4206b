/** The round hall on each floor of the tower, in pixels of its map. */
export const HALL = { x: 732, y: 542, wide: 690, high: 424 };
