import type { Painters } from './painters';
import * as gathered from './painters.gen';
import { startBox, startPage } from './start';

/** All pictures that have a painter of their own: each file of this folder may export some, as "cityPictures" or the like. */
export const pictures: Painters = {};
for (const [file, painters] of Object.entries<Painters>(gathered)) {
  for (const [name, painter] of Object.entries(painters)) {
    if (name in pictures) throw new Error(`${file}: ${name} has a painter already`);
    pictures[name] = painter;
  }
}

/** What the start script shows, by sheet. */
export const startFamilies: Record<string, Painters> = { start: startPage, start_box: startBox };
