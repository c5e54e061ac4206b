import type { Sides } from '../measure';
import { ourScreen, plainScreen, startBoth } from './_screen';

export const name = 'a frame of 500 components at rest';
export const limit = 1.2;
/** Many frames in a row, because one takes only some microseconds. */
export const calls = 200;

export async function prepare(): Promise<Sides> {
  const { showOurs, showPlain, drawOurs, drawPlain } = await startBoth(0.1);
  showOurs(ourScreen());
  showPlain(plainScreen());
  return { ours: drawOurs, plain: drawPlain };
}
