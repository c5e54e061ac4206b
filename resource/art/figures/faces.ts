import { type Context, shade, TURN } from '../brush';
import { fluff, INK, line, paired, part, shape, vertical } from '../parts';
import type { Pose } from './figures';
import type { Look } from './looks';

/** Hats of scholars and rulers, whose brows look less fierce. */
const GENTLE = new Set<Look['hat']>(['scholar', 'lotus', 'ridges', 'gauze', 'knot', 'crown']);

/** Scars, masks and similar marks on a face. */
const MARKS = {
  patch(c) {
    line(c, INK, 'M-17 -25L-28 -34M-4 -26L16 -42', 2);
    part(c, '#3a2a22', () => c.ellipse(-10.5, -20, 8, 8.5, 0, 0, TURN), 2);
  },
  scar(c) {
    line(c, '#a8402c', 'M-19 -32L-8 -8M-20 -19L-12 -23M-17 -12L-8 -16', 2.6);
  },
  scars(c) {
    line(c, '#a8402c', 'M-20 -33L-12 -7M-21 -18L-12 -21M12 -13L23 -6M15 -5L20 -14M4 -36L12 -30', 2.6);
  },
  /** Empty, because `face` draws the paint before the eyes. */
  paint() {},
  mask(c) {
    shape(c, vertical(c, -22, 3, '#c8d0da', '#5a6472'), 'M-27 -17Q0 -7 27 -17Q25 3 0 4Q-25 3 -27 -17Z');
    line(c, INK, 'M-8 -7L-8 -1M0 -6L0 0M8 -7L8 -1', 2);
  },
} satisfies Record<string, (c: Context) => void>;

export type FaceMark = keyof typeof MARKS;

export function face(c: Context, look: Look, eyes: Pose['eyes']): void {
  const { woman, beard, hat, mark, iris = woman ? '#8a4a3a' : '#5f3a22', hair = INK, old } = look;
  if (mark === 'paint') line(c, '#e8482a', 'M-24 -14L-11 -10M-24 -8L-12 -5M24 -14L11 -10M24 -8L12 -5', 3.4);
  c.lineCap = 'round';
  const fierce = GENTLE.has(hat) || woman ? 0 : 3;
  for (const side of [-1, 1]) {
    c.strokeStyle = c.fillStyle = INK;
    if (eyes === 'open') {
      c.beginPath();
      c.ellipse(side * 10.5, -20, woman ? 4.3 : 3.9, woman ? 6.2 : 5.4, 0, 0, TURN);
      c.fill();
      c.fillStyle = iris;
      c.beginPath();
      c.ellipse(side * 10.5, -18, 2.5, 2.8, 0, 0, TURN);
      c.fill();
      c.fillStyle = '#fff';
      c.beginPath();
      c.arc(side * 10.5 + 1.3, -22.4, 1.7, 0, TURN);
      c.fill();
      if (woman) {
        c.lineWidth = 2.2;
        c.beginPath();
        c.moveTo(side * 6, -25.5);
        c.quadraticCurveTo(side * 12, -28, side * 17.5, -24);
        c.stroke();
      }
    } else {
      c.lineWidth = 2.8;
      c.beginPath();
      c.moveTo(side * 6, eyes === 'hurt' ? -23.5 : -20);
      if (eyes === 'hurt') c.lineTo(side * 13, -20);
      else c.quadraticCurveTo(side * 10, -16.5, side * 14.5, -20);
      if (eyes === 'hurt') c.lineTo(side * 6, -16.5);
      c.stroke();
    }
    c.lineWidth = woman ? 1.9 : 3.4;
    c.strokeStyle = old ? hair : INK;
    c.beginPath();
    c.moveTo(side * 5, -29 + fierce * 0.4);
    c.quadraticCurveTo(side * 11, -32 - fierce * 0.4, side * 17.5, -30 - fierce);
    c.stroke();
    c.fillStyle = woman ? 'rgba(238,92,112,.42)' : 'rgba(226,96,62,.24)';
    c.beginPath();
    c.ellipse(side * 18, -11.5, 5.4, 3.8, 0, 0, TURN);
    c.fill();
  }
  if (mark) MARKS[mark](c);
  if (woman && !mark) {
    c.fillStyle = '#d2331f';
    c.beginPath();
    c.ellipse(0, -33.5, 1.8, 3.4, 0, 0, TURN);
    c.fill();
  }
  if (beard && beard !== 'tuft') return;
  c.strokeStyle = woman ? '#c22d3c' : '#9c3b2a';
  c.lineWidth = 2.4;
  c.beginPath();
  if (eyes === 'hurt') c.arc(0, -6, 4, Math.PI + 0.4, -0.4);
  else c.arc(0, -11.5, woman ? 3.4 : 4.4, 0.35, 2.75);
  c.stroke();
}

/** Draws both halves of a moustache. `drop` is the height of its ends. */
const moustache = (c: Context, colour: string, drop: number) =>
  paired(c, () => shape(c, colour, `M0 -11Q9 -14 15 ${drop - 4}Q14 ${drop} 12 ${drop}Q8 -6 0 -7.5Z`, 1.4));

const mouth = (c: Context) => part(c, '#b5493a', () => c.ellipse(0, -4.6, 3.6, 2, 0, 0, TURN), 0.1);

const BEARDS = {
  full(c, colour) {
    shape(
      c,
      vertical(c, -10, 24, shade(colour, 1.14), colour),
      'M-24 -13Q-13 -2 -8 -9Q0 -4 8 -9Q13 -2 24 -13Q20 11 5 17Q2 24 0 24Q-2 24 -5 17Q-20 11 -24 -13Z',
      2,
    );
    mouth(c);
    moustache(c, colour, -2);
  },
  /** A beard that reaches the belt. */
  long(c, colour) {
    shape(
      c,
      vertical(c, -10, 50, shade(colour, 1.14), colour),
      'M-24 -13Q-13 -2 -8 -9Q0 -4 8 -9Q13 -2 24 -13Q22 22 7 36Q2 50 0 52Q-2 50 -7 36Q-22 22 -24 -13Z',
      2,
    );
    line(c, shade(colour, 1.3), 'M-8 6Q-6 24 -2 38M8 6Q6 24 2 38', 1.6);
    mouth(c);
    moustache(c, colour, 0);
  },
  /** Three thin strands, as scholars wear them. */
  wisps(c, colour) {
    shape(c, colour, 'M-4 -1Q0 1 4 -1Q4 14 0 24Q-4 14 -4 -1Z', 1.4);
    mouth(c);
    moustache(c, colour, 8);
  },
  tuft(c, colour) {
    shape(c, colour, 'M-6 0Q0 3 6 0Q4 11 0 12Q-4 11 -6 0Z', 1.4);
  },
  moustache(c, colour) {
    mouth(c);
    moustache(c, colour, -3);
  },
  /** A beard of stiff spikes. */
  bristles(c, colour) {
    shape(
      c,
      vertical(c, -12, 20, shade(colour, 1.2), colour),
      'M-27 -17L-12 -9Q0 -4 12 -9L27 -17L32 -8L25 -4L29 6L19 5L20 16L10 11L6 21L0 13L-6 21L-10 11L-20 16L-19 5L-29 6L-25 -4L-32 -8Z',
      2,
    );
    mouth(c);
    moustache(c, colour, -6);
  },
  curls(c, colour) {
    fluff(c, shade(colour, 1.15), [
      [-24, -9, 5.5],
      [24, -9, 5.5],
      [-19, 0, 7],
      [19, 0, 7],
      [-9, 6, 8],
      [9, 6, 8],
      [0, 11, 8],
    ]);
    mouth(c);
    moustache(c, colour, -4);
  },
  forked(c, colour) {
    shape(
      c,
      vertical(c, -10, 34, shade(colour, 1.14), colour),
      'M-24 -13Q-13 -2 -8 -9Q0 -4 8 -9Q13 -2 24 -13Q24 12 13 32Q8 20 0 10Q-8 20 -13 32Q-24 12 -24 -13Z',
      2,
    );
    mouth(c);
    moustache(c, colour, -2);
  },
} satisfies Record<string, (c: Context, colour: string) => void>;

export type Beard = keyof typeof BEARDS;

/** Draws a beard or moustache. */
export const whiskers = (c: Context, beard: Beard, colour: string): void => BEARDS[beard](c, colour);
