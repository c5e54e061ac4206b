import type { TileMapFile } from '../../src/modes/shared/map/WalkMap';
import { CELL, HALL } from '../art/places/tower';

const [ROWS, COLUMNS] = [31, 45];

/** A floor of the tower: one walks as far as its round wall. */
const isFloor = (column: number, row: number): boolean => {
  const [x, y] = [(column + 0.5) * CELL - HALL.x, (row + 0.5) * CELL - HALL.y];
  return (x / HALL.wide) ** 2 + (y / HALL.high) ** 2 < 1;
};

export const map: TileMapFile = {
  tiles: Array.from({ length: ROWS }, (_, row) =>
    Array.from({ length: COLUMNS }, (_, column) => Number(isFloor(column, row))),
  ),
};
