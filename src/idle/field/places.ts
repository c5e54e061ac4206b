import type { Point } from '../../engine';

/** Positions of squads on the battlefield, by their places in the line-up: 1 to 3 in front, 4 to 6 behind. */

const PLACES = [1, 2, 3, 4, 5, 6];

/** Returns the positions of a line-up whose rows are at these heights. */
const rows = (front: number, back: number): Record<number, Point> =>
  Object.fromEntries(
    PLACES.map(place => [place, place < 4 ? { x: 75 + 145 * place, y: front } : { x: 145 * place - 434, y: back }]),
  );

export const MARCH = rows(445, 589);
export const READY = rows(598, 742);
/** Positions at which the two front rows meet. */
export const ENGAGE = rows(553, 697);
export const ENEMY_ENGAGE = rows(462, 318);
/** Former positions of the enemy, where the loot is collected. */
export const GATHER = rows(333, 477);

export const CARRIAGE_REST: Point = { x: 598, y: 680 };
export const CARRIAGE_AHEAD: Point = { x: 598, y: 603 };

/** Targets of a squad in order, by its own place. Both sides use the same. */
export const TARGET_ORDER: Record<number, number[]> = {
  1: [1, 2, 3, 4, 5, 6],
  4: [1, 2, 3, 4, 5, 6],
  2: [2, 1, 3, 5, 4, 6],
  5: [2, 1, 3, 5, 4, 6],
  3: [3, 2, 1, 6, 5, 4],
  6: [3, 2, 1, 6, 5, 4],
};

/** Returns a random offset of up to `most` pixels, so that no two items are on one spot. */
export const randomOffset = (most: number): number => Math.floor(Math.random() * (2 * most + 1)) - most;

export const distance = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

/** Returns the attack ranges of the front and back rows. Every squad has a target when the lines meet. */
export const attackRanges = (): [front: number, back: number] => [
  Math.ceil(distance(ENGAGE[1]!, ENEMY_ENGAGE[1]!)),
  Math.ceil(distance(ENGAGE[1]!, ENEMY_ENGAGE[4]!)),
];
