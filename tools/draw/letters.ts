import { fontGlyphs, overlapOf } from '../../resource/art/fonts';
import { pack } from '../../resource/art/pack';
import type { Drawn, JobOf } from './job';

/** Writes a drawn font, which is a sheet whose frames are named after their characters. */
export async function draw({ name }: JobOf<'letters'>, drawn: Drawn): Promise<void> {
  const [packed] = pack(fontGlyphs(name));
  const overlap = overlapOf(name);
  // Outlines overlap the neighbouring characters, so each frame gets an offset and a smaller full size.
  if (overlap)
    for (const frame of Object.values(packed!.frames)) {
      const [, , width = 0, height = 0] = frame;
      frame.push(-overlap, 0, width - 2 * overlap, height);
    }
  // The code uses the names of fonts with and without the ending.
  for (const alias of [name, name.replace(/_fnt$/, '')]) drawn.files[alias] = ['sheet', `font/${name}.json`];
  await drawn.write(`font/${name}.webp`, packed!.sheet);
  await drawn.write(`font/${name}.json`, { image: `${name}.webp`, frames: packed!.frames });
}
