import { vi } from 'vitest';

/** Test files share a process, which saves half of the time; each begins with modules of its own. */
vi.resetModules();
