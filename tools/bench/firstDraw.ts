import type { Sides } from '../measure';
import { ourScreen, plainScreen, startBoth } from './_screen';

export const name = '500 components built, laid out and drawn';
export const limit = 2;
/** One, because each call adds a screen, so a second call would draw two. */
export const calls = 1;

export async function prepare(): Promise<Sides> {
  const { showOurs, showPlain, drawOurs, drawPlain, clear } = await startBoth();
  return {
    before: clear,
    ours() {
      showOurs(ourScreen());
      drawOurs();
    },
    plain() {
      showPlain(plainScreen());
      drawPlain();
    },
  };
}
