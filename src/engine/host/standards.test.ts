import { afterEach, expect, test, vi } from 'vitest';

const TEXTS = ['', 'a', 'ab', 'abc', '三国 Ünï 🐎 abcd'];
const own = { TextEncoder, TextDecoder, btoa };

afterEach(() => vi.unstubAllGlobals());

test('the polyfills return the same results as the standard functions', async () => {
  for (const name of Object.keys(own)) vi.stubGlobal(name, undefined);
  await import('./standards');
  expect(TextEncoder).not.toBe(own.TextEncoder);
  for (const text of TEXTS) {
    const bytes = new TextEncoder().encode(text);
    expect([...bytes]).toEqual([...new own.TextEncoder().encode(text)]);
    expect(new TextDecoder().decode(bytes)).toBe(text);
    const letters = String.fromCharCode(...bytes);
    expect(btoa(letters)).toBe(own.btoa(letters));
  }
});
