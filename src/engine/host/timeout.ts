/** Interval in ms at which a timeout counts. */
const STEP_MS = 250;
/**
 * After a longer time without a frame or a step, the page stood still: it slept, or it was hidden. In hidden pages
 * browsers run timers only once a second.
 */
const STANDSTILL_MS = 900;

export const stoodStill = (passed: number): boolean => passed > STANDSTILL_MS;

/**
 * Calls a function after a time without a reply. Time in which the page stood still does not count, because replies that
 * came meanwhile are handled only afterwards. Returns a function that cancels the call.
 */
export function startTimeout(ms: number, call: () => void): () => void {
  let left = ms;
  let lastStepAt = Date.now();
  const timer = setInterval(() => {
    const now = Date.now();
    if (!stoodStill(now - lastStepAt)) left -= STEP_MS;
    lastStepAt = now;
    if (left > 0) return;
    clearInterval(timer);
    call();
  }, STEP_MS);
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
