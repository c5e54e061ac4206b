import { afterAll, vi } from 'vitest';

/** Test files share a process, which halves the run time. Each starts with new modules, globals and mock servers. */
vi.unstubAllGlobals();
vi.resetModules();
Reflect.deleteProperty(globalThis, Symbol.for('clock of the mock servers'));

afterAll(() => {
  vi.unstubAllGlobals();
  // A request that is retried after the last test would log to a process that may be closing, which fails the run.
  const silent = () => {};
  vi.stubGlobal('console', { ...console, log: silent, info: silent, warn: silent, error: silent });
});
