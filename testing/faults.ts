import { afterAll, afterEach, expect } from 'vitest';

/** The arguments of each call of `console.error`. */
const errors: unknown[][] = [];
const { error } = console;
const stackOf = (word: unknown): string => (word instanceof Error && word.stack) || String(word);

/** Returns and clears the errors that the game has reported, without their lines. A test fails if any remain at its end. */
export const faults = (): string[] => errors.splice(0).map(words => words.map(String).join(' ').split('\n')[0]!);

/** Collects reported errors until the end of the test file. */
export function watchFaults(): void {
  console.error = (...words: unknown[]) => void errors.push(words);
}

afterEach(() => {
  const stacks = errors.splice(0).map(words => words.map(stackOf).join(' '));
  expect(stacks, 'errors that the game reported').toEqual([]);
});
afterAll(() => {
  console.error = error;
});
