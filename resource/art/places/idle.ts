/** Size of the map of chapters. It has ten places on a road that begins at the bottom. */
export const CHAPTER_MAP = { width: 720, height: 3556 };

/** Middle of each place's lower edge. */
export const CHAPTER_PLACES: [x: number, y: number][] = Array.from({ length: 10 }, (_, index) => [
  index % 2 ? 505 : 215,
  3240 - index * 322,
]);
export const ROAD_START: [x: number, y: number] = [360, 3540];
export const ROAD_END: [x: number, y: number] = [360, 20];
