import { drawItem } from './items';
import type { Painter, Painters } from './painters';

const SIZE = 80;

const chest = (item: Parameters<typeof drawItem>[1]): Painter => ({
  size: [SIZE, SIZE],
  draw: c => drawItem(c, item, 2, 2, SIZE - 4),
});

/** Rewards that players reach one after the other. Later ones look more valuable. */
export const chestPictures: Painters = {
  i45002_png: chest('bag'),
  i45003_png: chest('gift'),
  i45067_png: chest('goldchest'),
  i45068_png: chest('crown'),
};
