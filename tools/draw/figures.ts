import { canvas } from '../../resource/art/brush';
import { type Act, actsOf, general } from '../../resource/art/figures/figures';
import { lookOf } from '../../resource/art/figures/looks';
import { treasure } from '../../resource/art/figures/treasures';
import { writeClip, writeSheet } from './clip';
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

/** The sheets of a general: his actions seen from behind and from the front. */
export async function draw({ name, look: who, thing }: JobOf<'figures'>, drawn: Drawn): Promise<void> {
  const look = lookOf(who);
  for (const [part, actions] of Object.entries(SHEETS)) {
    const acts = actsOf(look).filter(act => actions.includes(act.name));
    const sheetOf = (direction: string) => {
      const frames = acts.flatMap(({ poses }) =>
        poses.map(pose =>
          canvas(FIGURE.width, FIGURE.height, c => {
            c.translate(FIGURE.left, FIGURE.top);
            if (thing) treasure(c, who, pose);
            else general(c, look, pose, direction === 'u');
          }),
        ),
      );
      return writeSheet(drawn, `${name}_${part}_${direction}`, frames);
    };
    const front = await sheetOf('d');
    // A treasure has no back.
    const sheets = { d: front, u: thing ? front : await sheetOf('u') };
    for (const [direction, sheet] of Object.entries(sheets)) {
      const place = { x: -FIGURE.left, y: -FIGURE.top };
      await writeClip(drawn, `${name}_${part}_${direction}`, sheet, { fps: FPS, ...place, ...marks(acts, direction) });
    }
  }
}

/** Where each action lies among the frames, and when its blows land. */
function marks(acts: Act[], direction: string) {
  const labels: Record<string, [number, number]> = {};
  const events: Record<number, string> = {};
  let first = 0;
  for (const { name, poses, event } of acts) {
    for (const side of [direction, ...ASIDE[direction]!]) labels[`${name}_${side}`] = [first, first + poses.length - 1];
    if (event) events[first + event[0]] = event[1];
    first += poses.length;
  }
  return { labels, events };
}
