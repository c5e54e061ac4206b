import { fontGlyphs, overlapOf } from '../../resource/art/fonts';
import { pack } from '../../resource/art/pack';
import type { Drawn, JobOf } from './job';

/** A drawn font is a sheet whose pictures are called by their letters. */
export async function draw({ name }: JobOf<'letters'>, drawn: Drawn): Promise<void> {
  const [packed] = pack(fontGlyphs(name));
  const overlap = overlapOf(name);
  if (overlap)
    for (const frame of Object.values(packed!.frames)) {
      const [, , width = 0, height = 0] = frame;
      frame.push(-overlap, 0, width - 2 * overlap, height);
    }
  // Code calls a font by its name with or without the ending.
  for (const known of [name, name.replace(/_fnt$/, '')]) drawn.files[known] = ['sheet', `font/${name}.json`];
  await drawn.write(`font/${name}.webp`, packed!.sheet);
  await drawn.write(`font/${name}.json`, { image: `${name}.webp`, frames: packed!.frames });
}
