import { canvas } from '../../resource/art/brush';
import { effect, shiftOf } from '../../resource/art/effects/effects';
import { skeleton } from '../../resource/art/effects/skeletons';
import { pack } from '../../resource/art/pack';
import { writeClip, writeSheet } from './clip';
import type { Drawn, JobOf } from './job';

export async function draw({ name, clips }: JobOf<'effects'>, drawn: Drawn): Promise<void> {
  if (!clips) return drawSkeleton(name, drawn);
  const { frames, fps, x, y } = effect(clips[0]!);
  const sheet = await writeSheet(drawn, name, frames);
  for (const clip of clips) {
    const [dx, dy] = shiftOf(clip);
    await writeClip(drawn, clip, sheet, { fps, x: x + dx, y: y + dy });
  }
}

async function drawSkeleton(name: string, drawn: Drawn): Promise<void> {
  const { pictures, file } = skeleton(name);
  const made = Object.entries(pictures).map(([key, { size, draw }]) => [key, canvas(...size, draw)] as const);
  const [packed] = pack(new Map(made));
  drawn.files[`${name}_ske_json`] = ['json', `skeletons/${name}_ske.json`];
  drawn.files[`${name}_tex_json`] = ['sheet', `skeletons/${name}_tex.json`];
  drawn.files[`${name}_tex_png`] = ['image', `skeletons/${name}_tex.webp`];
  await drawn.write(`skeletons/${name}_ske.json`, file);
  await drawn.write(`skeletons/${name}_tex.json`, { image: `${name}_tex.webp`, frames: packed!.frames });
  await drawn.write(`skeletons/${name}_tex.webp`, packed!.sheet);
}
