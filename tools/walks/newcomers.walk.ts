import { expect, test, vi } from 'vitest';
import { dice } from '../../sandbox/fight';
import { type Point, stage } from '../../src/engine';
import { faults } from '../../testing/faults';
import { middleOf } from '../../testing/game';
import { startNewcomer } from '../../testing/newcomer';
import { type Habits, playTutorial } from '../../testing/tutorial';
import { touchable, walkArguments } from './inside';

/**
 * Finds late replies and mistaken taps that keep new players from the end of the tutorial, or from its rewards. Plays the
 * tutorial with random delays and stalls of the connection. The player taps again while he waits, taps something else,
 * and closes windows. Usage: `npm run walk -- newcomers PASSES SEED`
 *
 * Each pass has a seed of its own, beginning with SEED. In a healthy game nothing is reported. Otherwise the walk prints
 * what the player has missed, and what happened last. To repeat such a pass, use its seed: `newcomers 1 SEED`.
 */
const [PASSES = 20, FIRST_SEED = 1] = walkArguments.map(Number);
const LOGGED_EVENTS = 60;

const STALL = { chance: 0.02, ms: 4000 };
const SLIPS = { chance: 0.1, distance: 150 };
/** Buttons that only testers see. */
const AVOIDED = ['modelTest', 'battleTest'];

const between = (from: number, to: number): number => from + (to - from) * Math.random();

/** Returns the delays of a connection, whose messages usually take a certain time between 0.1 and 1.5 s. */
function randomLatency(): () => number {
  const usual = 100 * 15 ** Math.random();
  return () => (Math.random() < STALL.chance ? between(usual, STALL.ms) : usual * between(0.8, 1));
}

/** Returns a point beside the last tap, or any part of the screen. */
function mistake({ x, y }: Point): Point {
  const shift = () => between(-SLIPS.distance, SLIPS.distance);
  if (Math.random() < 0.5) return { x: x + shift(), y: y + shift() };
  const parts = touchable(stage).filter(({ name }) => !AVOIDED.includes(name));
  return middleOf(parts[Math.floor(Math.random() * parts.length)]!);
}

const habits: Habits = {
  get pressMs() {
    return between(40, 150);
  },
  get patienceMs() {
    return between(300, 1500);
  },
  get reactionMs() {
    return between(50, 600);
  },
  slip: last => (Math.random() < SLIPS.chance ? mistake(last) : undefined),
};

test('the tutorial leads every player to its end, and shows him all rewards', async () => {
  const game = await startNewcomer();
  const failed: number[] = [];
  for (let seed = FIRST_SEED; seed < FIRST_SEED + PASSES; seed++) {
    vi.spyOn(Math, 'random').mockImplementation(dice(seed));
    await game.startOver(seed);
    game.setLatency(randomLatency());
    const { problems, log } = await playTutorial(game, habits);
    problems.push(...faults());
    if (!problems.length) continue;
    failed.push(seed);
    process.stdout.write(`seed ${seed}: ${problems.join(', ')}\n  ${log.slice(-LOGGED_EVENTS).join('\n  ')}\n`);
  }
  expect(failed).toEqual([]);
});
