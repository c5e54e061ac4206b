import { clock } from '../../src/engine';
import type { Sides } from '../measure';
import { enterImperialCity, setOut } from './_crowd';
import { FRAME_MS } from './_stage';

export const name = 'a frame in which 9 of 200 players start to walk, compared with 16 ms';
export const limit = 1;
export const calls = 6;

/** Players who start in each frame. So many would start if there were 500 players, and each started once a second. */
const STARTS_PER_FRAME = Math.ceil(500 / 60);
/** Players on the map, who start in turn. */
const PLAYERS = 200;

export async function prepare(): Promise<Sides> {
  await enterImperialCity();
  let next = 0;
  return {
    ours() {
      for (let count = 0; count < STARTS_PER_FRAME; count++) setOut((next++ % PLAYERS) + 1);
      clock.advance(FRAME_MS);
    },
    plain() {
      const start = performance.now();
      while (performance.now() - start < 16);
    },
  };
}
