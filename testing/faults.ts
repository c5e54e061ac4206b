import { afterAll, afterEach, expect } from 'vitest';

const told: string[] = [];
const { error } = console;

/** What the game has reported as errors since it was last asked: a test that leaves some unasked fails. */
export const faults = (): string[] => told.splice(0);

/** From now on, to the end of the test file. */
export function watchFaults(): void {
  console.error = (...words: unknown[]) => void told.push(words.map(String).join(' '));
}

afterEach(() => expect(faults(), 'errors that the game reported').toEqual([]));
afterAll(() => {
  console.error = error;
});
