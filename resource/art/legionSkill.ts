/*
 * Paints the connecting lines of the skill tree, each shape once in lit and once in dark colours.
 * A shape lists its branches as shares of the width, and a common routine turns them into one path
 * that is stroked twice.
 */
import type { Context } from './brush';
import type { Painters } from './painters';

const HEIGHT = 50;
const LIT = ['#8a5a1c', '#ffd76a'] as const;
const DARK = ['#8f8577', '#c9beab'] as const;

/** Lines above and below a horizontal bar. Their positions are shares of the bar's width. */
interface Fork {
  width: number;
  above: number[];
  below: number[];
}

const FORKS: Record<number, Fork> = {
  1: { width: 467, above: [0.5], below: [0, 1 / 3, 2 / 3, 1] },
  2: { width: 10, above: [0.5], below: [0.5] },
  3: { width: 330, above: [0.5], below: [0, 1] },
  4: { width: 322, above: [0.5], below: [0, 0.5, 1] },
  5: { width: 324, above: [0, 0.5, 1], below: [0.5] },
};

function lines(c: Context, w: number, h: number, { above, below }: Fork): void {
  // The margin of 5 holds half of the 9 pixel stroke. At a width of 10 nothing is left to share
  // out, so shape 2 becomes a plain vertical line.
  const x = (share: number) => 5 + share * (w - 10);
  const ends = [...above, ...below];
  c.beginPath();
  c.moveTo(x(Math.min(...ends)), h / 2);
  c.lineTo(x(Math.max(...ends)), h / 2);
  for (const [shares, end] of [
    [above, 0],
    [below, h],
  ] as const)
    for (const share of shares) {
      c.moveTo(x(share), h / 2);
      c.lineTo(x(share), end);
    }
}

const fork = (shape: Fork, colours: readonly [string, string]) => ({
  size: [shape.width, HEIGHT] as [number, number],
  draw(c: Context, w: number, h: number) {
    c.lineJoin = c.lineCap = 'round';
    // The wide stroke in the first, darker colour must come first: the narrow one on top leaves
    // 2.5 pixels of it as an outline on both sides.
    for (const [index, width] of [9, 4].entries()) {
      lines(c, w, h, shape);
      c.lineWidth = width;
      c.strokeStyle = colours[index]!;
      c.stroke();
    }
  },
});

/** Lines between the skills of a tree. They are lit if the skill below is unlocked. */
export const legionSkillPictures: Painters = Object.fromEntries(
  Object.entries(FORKS).flatMap(([number, shape]) => [
    [`kjlm_line_l${number}_png`, fork(shape, LIT)],
    [`kjlm_line_h${number}_png`, fork(shape, DARK)],
  ]),
);
