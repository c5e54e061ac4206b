import { afterAll, vi } from 'vitest';

/** Test files share a process, which saves half of the time; each begins with modules and globals of its own. */
vi.resetModules();
afterAll(() => void vi.unstubAllGlobals());
