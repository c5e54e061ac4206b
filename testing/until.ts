import { expect, vi } from 'vitest';

/** Waits for what a real connection brings; a busy machine takes seconds over it. */
export const until = (holds: () => unknown) =>
  vi.waitFor(() => expect(holds()).toBeTruthy(), { timeout: 20_000, interval: 5 });
