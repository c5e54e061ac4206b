import { expect, vi } from 'vitest';

/** Waits for the result of a real connection, which can take seconds on a busy machine. */
export const until = (holds: () => unknown) =>
  vi.waitFor(() => expect(holds()).toBeTruthy(), { timeout: 20_000, interval: 5 });
