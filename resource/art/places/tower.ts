/** The round hall on each floor of the tower: its middle, and half its width and height, in pixels of the map. */
export const HALL = { x: 732, y: 542, wide: 690, high: 424 };
