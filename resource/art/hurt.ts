import { BLOWS, type DrawFrame, type Tone } from './blows';
import { type Canvas, canvas } from './brush';
import type { Look } from './looks';
import { WEAPONS } from './weapons';

/** What each kind of weapon leaves where it lands. */
const MARKS = { cut: 'slash', thrust: 'pierce', shot: 'pierce', magic: 'spell' } as const;

const SIZE = 190;

const strike = (kind: keyof typeof BLOWS, colour: Tone, frames: number, scale: number): Canvas[] =>
  Array.from({ length: frames }, (_, i) =>
    canvas(SIZE, SIZE, c => {
      c.translate(SIZE / 2, SIZE / 2);
      const draw: DrawFrame = BLOWS[kind];
      draw(c, i / frames, (SIZE / 2) * scale, colour, kind.length);
    }),
  );

/** How a general's blows and his skill look on whom they hit. */
export function hurtFrames({ weapon, trim }: Look): { attack: Canvas[]; skill: Canvas[] } {
  const { mark } = WEAPONS[weapon];
  const colour = [1, 3, 5].map(at => Number.parseInt(trim.slice(at, at + 2), 16)) as Tone;
  return {
    attack: strike(MARKS[mark], [255, 214, 140], 6, 0.8),
    skill: strike(mark === 'magic' ? 'spell' : 'storm', colour, 10, 1),
  };
}
