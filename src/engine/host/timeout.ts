/** Interval in ms at which a timeout counts. Time in which the page stood still counts as one such step. */
export const WAITING_STEP_MS = 250;

/**
 * Calls a function after a time without a reply. Time in which the page stood still does not count, because replies that
 * came meanwhile are handled only afterwards. Returns a function that cancels the call.
 */
export function startTimeout(ms: number, call: () => void): () => void {
  // Counts steps instead of time: however long the page stood still, that was only one step.
  let left = ms;
  const timer = setInterval(() => {
    left -= WAITING_STEP_MS;
    if (left > 0) return;
    clearInterval(timer);
    call();
  }, WAITING_STEP_MS);
  return () => clearInterval(timer);
}

/** Returns the result of a promise, or `undefined` after the timeout. */
export async function withTimeout<T>(promise: Promise<T>, ms: number): Promise<T | undefined> {
  let cancel = () => {};
  const timeout = new Promise<undefined>(resolve => {
    cancel = startTimeout(ms, () => resolve(undefined));
  });
  return Promise.race([promise, timeout]).finally(cancel);
}
