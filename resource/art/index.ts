import { barPictures } from './bars';
import { cellMarks } from './cells';
import { cityPictures } from './city';
import { frames } from './frames';
import { hallPictures } from './halls';
import { cellPictures } from './items';
import { fieldPictures } from './landscape';
import { markPictures } from './marks';
import type { Painters } from './painters';
import { playerPictures } from './player';
import { startBox, startPictures } from './start';
import { vipPictures } from './vip';
import { wordPictures } from './words';

/** All pictures that have a painter of their own. */
export const pictures: Painters = {
  ...frames,
  ...markPictures,
  ...wordPictures,
  ...cellPictures,
  ...cellMarks,
  ...playerPictures,
  ...cityPictures,
  ...barPictures,
  ...vipPictures,
  ...fieldPictures,
  ...hallPictures,
};

/** What the start script shows, by sheet. */
export const startFamilies: Record<string, Painters> = { start: startPictures, start_box: startBox };
