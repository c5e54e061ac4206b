import { hurtFrames } from '../../resource/art/figures/hurt';
import { lookOf } from '../../resource/art/figures/looks';
import { writeClip, writeSheet } from './clip';
import type { Drawn, JobOf } from './job';

const FPS = 18;

/** Draws the hit effects of a group of generals. The names in `clips`, one for each general, all lead to one file. */
export async function draw({ name, look, clips }: JobOf<'hurts'>, drawn: Drawn): Promise<void> {
  const { attack, skill } = hurtFrames(lookOf(look));
  const frames = [...attack, ...skill];
  const labels: Record<string, [number, number]> = {};
  for (const side of ['u', 'd']) {
    labels[`attack_hurt_${side}`] = [0, attack.length - 1];
    labels[`skill_hurt_${side}`] = [attack.length, frames.length - 1];
  }
  const half = frames[0]!.width / 2;
  await writeClip(drawn, name, await writeSheet(drawn, name, frames), { fps: FPS, labels, x: -half, y: -half });
  for (const kind of ['json', 'png']) {
    const file = drawn.files[`${name}_${kind}`]!;
    for (const clip of clips) drawn.files[`${clip}_${kind}`] = file;
    delete drawn.files[`${name}_${kind}`];
  }
}
