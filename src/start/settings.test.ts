import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllEnvs());

test('empty lists of builds and products count as missing, and "0" disables the tools of testers', async () => {
  for (const name of ['VITE_BUILDS', 'VITE_TOKENS_PRODUCTS']) vi.stubEnv(name, '');
  vi.stubEnv('VITE_TESTERS_TOOLS', '0');
  const { settings } = await import('./settings');
  expect([settings.builds, settings.testersTools]).toEqual([{}, false]);
});
