import { fontGlyphs } from '../../resource/art/fonts';
import { pack } from '../../resource/art/pack';
import type { Drawn, JobOf } from './job';

/** A drawn font is a sheet whose pictures are called by their letters. */
export async function draw({ name }: JobOf<'letters'>, drawn: Drawn): Promise<void> {
  const [packed] = pack(fontGlyphs(name));
  drawn.files[name] = ['sheet', `font/${name}.json`];
  await drawn.write(`font/${name}.png`, packed!.sheet);
  await drawn.write(`font/${name}.json`, { image: `${name}.png`, frames: packed!.frames });
}
