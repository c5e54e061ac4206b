import { bannerPainter } from './banners';
import { emblem } from './emblems';
import { hallPicture } from './halls';
import { itemPainter } from './items';
import type { Painter, Painters } from './painters';
import * as exportedPictures from './painters.gen';
import { sceneNamed } from './scenes/scenes';
import { standIn } from './standins';
import { startBox, startPage } from './start';

const { marks, ...modulePictures } = exportedPictures;

/**
 * All pictures that have a painter of their own. Each file of this folder may export some, under a name such as
 * `cityPictures`. These take precedence over those in `marks.ts`.
 */
export const pictures: Painters = { ...marks };

const filesByPicture = new Map<string, string>();
for (const [file, painters] of Object.entries<Painters>(modulePictures)) {
  for (const name of Object.keys(painters)) {
    const other = filesByPicture.get(name);
    if (other) throw new Error(`${name} is painted by ${other} and by ${file}`);
    filesByPicture.set(name, file);
  }
  Object.assign(pictures, painters);
}

/** Pictures of the start script, by sheet. */
export const startSheets: Record<string, Painters> = { start: startPage, start_box: startBox };

/** Returns the painter of a picture: its own one, or one that fits its name. */
export const painterOf = (name: string, width?: number, height?: number): Painter =>
  pictures[name] ?? (descriptive(name)?.make ?? standIn)(name, width, height);

/** Patterns of names that describe a picture, and the files that interpret them. */
const DESCRIPTIVE_NAMES: {
  test: RegExp;
  file: string;
  make: (name: string, width?: number, height?: number) => Painter;
}[] = [
  { test: /^scene_/, file: 'scenes/scenes', make: sceneNamed },
  { test: /^item_[a-z]+_/, file: 'items', make: name => itemPainter(name.slice(5, -4)) },
  {
    test: /^hd_(icon|tab)_/,
    file: 'emblems',
    make: name => emblem(name.slice(0, -4).replace(/\d+$/, '').split('_').slice(2)),
  },
  { test: /^hall_img_\d/, file: 'halls', make: hallPicture },
  { test: /^(?!item_).*banner|_img_ts\d+_png/, file: 'banners', make: bannerPainter },
];
const descriptive = (name: string) => DESCRIPTIVE_NAMES.find(({ test }) => test.test(name));

/** Returns the file of this folder that paints a picture. */
export const painterFile = (name: string): string => {
  if (Object.values(startSheets).some(sheet => name in sheet)) return 'start';
  const fallback = name in marks ? 'marks' : (descriptive(name)?.file ?? 'standins');
  return filesByPicture.get(name) ?? fallback;
};
