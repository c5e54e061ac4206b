import { afterAll, afterEach, expect } from 'vitest';

const errors: string[] = [];
const { error } = console;

/** Returns and clears the errors that the game has reported. A test fails if any remain at its end. */
export const faults = (): string[] => errors.splice(0);

/** Collects reported errors until the end of the test file. */
export function watchFaults(): void {
  console.error = (...words: unknown[]) => void errors.push(words.map(String).join(' '));
}

afterEach(() => expect(faults(), 'errors that the game reported').toEqual([]));
afterAll(() => {
  console.error = error;
});
