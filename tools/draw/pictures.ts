import { type Canvas, canvas } from '../../resource/art/brush';
import { pictures, startFamilies } from '../../resource/art/index';
import { pack } from '../../resource/art/pack';
import { type Painter, slicesOf } from '../../resource/art/painters';
import { standIn } from '../../resource/art/standins';
import { startBackground } from '../../resource/art/start';
import type { Drawn, JobOf, Wanted } from './job';

const named: Record<string, Painter> = Object.assign(
  { start_bg_jpg: startBackground },
  pictures,
  ...Object.values(startFamilies),
);

/** Draws a large picture for itself, or many small ones on shared sheets. */
export async function draw({ name: sheet, pictures: wanted, alone }: JobOf<'pictures'>, drawn: Drawn): Promise<void> {
  const made = new Map<string, Canvas>();
  for (const { name, width, height } of wanted) {
    const painter = named[name] ?? standIn(name, width, height);
    const [w, h] = painter.size;
    made.set(name, canvas(w, h, painter.draw));
    const slices = slicesOf(painter, w, h);
    if (slices) drawn.slices[name] = slices;
  }
  if (alone) return single(wanted[0]!, made, drawn);
  for (const [index, packed] of pack(made).entries()) {
    const file = index ? `${sheet}_${index}` : sheet;
    drawn.files[`${file}_sheet`] = ['sheet', `sheets/${file}.json`];
    for (const name in packed.frames) drawn.atlas[name] = `${file}_sheet`;
    await drawn.write(`sheets/${file}.png`, packed.sheet);
    await drawn.write(`sheets/${file}.json`, { image: `${file}.png`, frames: packed.frames });
  }
}

/** Without transparency a photograph's format is much smaller; with it, a web picture's. */
async function single({ name }: Wanted, made: Map<string, Canvas>, drawn: Drawn): Promise<void> {
  const url = `pictures/${name.replace(/_jpg$/, '.jpg').replace(/_png$/, '.webp')}`;
  drawn.files[name] = ['image', url];
  await drawn.write(url, made.get(name)!);
}
