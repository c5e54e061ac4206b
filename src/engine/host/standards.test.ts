import { afterEach, expect, test, vi } from 'vitest';

const TEXTS = ['', 'a', 'ab', 'abc', '三国 Ünï 🐎 abcd'];
const builtIn = { TextEncoder, TextDecoder, btoa };

afterEach(() => vi.unstubAllGlobals());

test('the polyfills return the same results as the standard functions', async () => {
  for (const name of Object.keys(builtIn)) vi.stubGlobal(name, undefined);
  await import('./standards');
  expect(TextEncoder).not.toBe(builtIn.TextEncoder);
  for (const text of TEXTS) {
    const bytes = new TextEncoder().encode(text);
    expect([...bytes]).toEqual([...new builtIn.TextEncoder().encode(text)]);
    expect(new TextDecoder().decode(bytes)).toBe(text);
    const letters = String.fromCharCode(...bytes);
    expect(btoa(letters)).toBe(builtIn.btoa(letters));
  }
});
