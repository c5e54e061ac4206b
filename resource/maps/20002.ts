import type { TileMapFile } from '../../src/modes/shared/map/WalkMap';
import { CAMP } from '../art/places/plains';

const CELL = 32;

/** Around the middle of a cell. */
const within = (column: number, row: number): boolean => {
  const { middle, reach } = CAMP;
  const [x, y] = [(column + 0.5) * CELL - middle.x, (row + 0.5) * CELL - middle.y];
  return Math.hypot(x / reach.x, y / reach.y) < 1;
};

/** The camp of the central plains. */
export const map: TileMapFile = {
  tiles: Array.from({ length: CAMP.height / CELL }, (_, row) =>
    Array.from({ length: CAMP.width / CELL }, (_, column) => Number(within(column, row))),
  ),
};
