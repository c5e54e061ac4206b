import type { Point } from '../../engine';

/** Where squads stand on the field, by their places in the line-up: 1 to 3 in front, 4 to 6 behind. */

const PLACES = [1, 2, 3, 4, 5, 6];

/** A line-up whose front row stands at one height and its back row at another. */
const rows = (front: number, back: number): Record<number, Point> =>
  Object.fromEntries(
    PLACES.map(place => [place, place < 4 ? { x: 75 + 145 * place, y: front } : { x: 145 * place - 434, y: back }]),
  );

export const MARCH = rows(445, 589);
export const READY = rows(598, 742);
/** There both lines reach each other. */
export const ENGAGE = rows(553, 697);
export const ENEMY_ENGAGE = rows(462, 318);
/** Where the enemy stood: what has fallen is gathered. */
export const GATHER = rows(333, 477);

export const CARRIAGE_REST: Point = { x: 598, y: 680 };
export const CARRIAGE_AHEAD: Point = { x: 598, y: 603 };

/** Whom a squad attacks first, by its own place; the same for both sides. */
export const AIMS: Record<number, number[]> = {
  1: [1, 2, 3, 4, 5, 6],
  4: [1, 2, 3, 4, 5, 6],
  2: [2, 1, 3, 5, 4, 6],
  5: [2, 1, 3, 5, 4, 6],
  3: [3, 2, 1, 6, 5, 4],
  6: [3, 2, 1, 6, 5, 4],
};

/** So many pixels at most to either side: no two things lie on one spot. */
export const stray = (most: number): number => Math.floor(Math.random() * (2 * most + 1)) - most;

export const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

/** How far the front row reaches, and the back row: all have somebody to strike where the lines meet. */
export const reaches = (): [front: number, back: number] => [
  Math.ceil(distance(ENGAGE[1]!, ENEMY_ENGAGE[1]!)),
  Math.ceil(distance(ENGAGE[1]!, ENEMY_ENGAGE[4]!)),
];
