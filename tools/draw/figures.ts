import { type Canvas, canvas } from '../../resource/art/brush';
import { actsOf, general } from '../../resource/art/figures';
import { hurtFrames } from '../../resource/art/hurt';
import { lookOf } from '../../resource/art/looks';
import { treasure } from '../../resource/art/treasures';
import { writeClip } from './clip';
import type { Drawn, JobOf } from './job';

/** Feet on the origin; wide enough for a swung weapon. */
const FIGURE = { left: 130, top: 200, width: 310, height: 240 };
const FPS = 12;

/** Which actions share a sheet. */
const SHEETS: Record<string, string[]> = {
  stand: ['stand'],
  move: ['move'],
  attack: ['attack', 'attacked', 'skill', 'die'],
};

/** Who looks aside is shown as looking up or down, and mirrored by the field. */
const ASIDE: Record<string, string[]> = { u: ['lu', 'ru'], d: ['ld', 'rd', 'l', 'r'] };

/** All sheets of a general: his actions seen from behind and from the front, and what his blows look like. */
export async function draw({ name, look: who, thing }: JobOf<'figures'>, drawn: Drawn): Promise<void> {
  const look = lookOf(who);
  for (const direction of ['u', 'd']) {
    for (const [sheet, actions] of Object.entries(SHEETS)) {
      const frames: Canvas[] = [];
      const labels: Record<string, [number, number]> = {};
      const events: Record<number, string> = {};
      for (const { name: action, poses, event } of actsOf(look).filter(act => actions.includes(act.name))) {
        const range: [number, number] = [frames.length, frames.length + poses.length - 1];
        for (const side of [direction, ...ASIDE[direction]!]) labels[`${action}_${side}`] = range;
        if (event) events[frames.length + event[0]] = event[1];
        for (const pose of poses) {
          frames.push(
            canvas(FIGURE.width, FIGURE.height, c => {
              c.translate(FIGURE.left, FIGURE.top);
              if (thing) treasure(c, who, pose);
              else general(c, look, pose, direction === 'u');
            }),
          );
        }
      }
      const place = { x: -FIGURE.left, y: -FIGURE.top };
      await writeClip(drawn, `${name}_${sheet}_${direction}`, frames, { fps: FPS, labels, events, ...place });
    }
  }
  await hurt(name, who, drawn);
}

/** The same from both sides: one sheet under both names. */
async function hurt(name: string, who: string, drawn: Drawn): Promise<void> {
  const { attack, skill } = hurtFrames(lookOf(who));
  const frames = [...attack, ...skill];
  const labels: Record<string, [number, number]> = {};
  for (const side of ['u', 'd']) {
    labels[`attack_hurt_${side}`] = [0, attack.length - 1];
    labels[`skill_hurt_${side}`] = [attack.length, frames.length - 1];
  }
  const half = frames[0]!.width / 2;
  await writeClip(drawn, `${name}_hurt_d`, frames, { fps: 18, labels, x: -half, y: -half });
  for (const kind of ['json', 'png']) drawn.files[`${name}_hurt_u_${kind}`] = drawn.files[`${name}_hurt_d_${kind}`]!;
}
