import { itemPainter } from './items';
import type { Painters } from './painters';

/** The chests of the daily tasks, closed and open. */
export const taskPictures: Painters = {
  i45004_png: itemPainter('chest'),
  i45005_png: itemPainter('goldchest'),
};
