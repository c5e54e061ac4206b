import { afterEach, expect, test, vi } from 'vitest';

const TEXTS = ['', 'a', 'ab', 'abc', '三国 Ünï 🐎 abcd', '\ufeff{}', '三国'.repeat(5000)];
const builtIn = { TextEncoder, TextDecoder, btoa };

afterEach(() => vi.unstubAllGlobals());

test('the polyfills return the same results as the standard functions', async () => {
  for (const name of Object.keys(builtIn)) vi.stubGlobal(name, undefined);
  await import('./standards');
  expect(TextEncoder).not.toBe(builtIn.TextEncoder);
  for (const text of TEXTS) {
    const bytes = new TextEncoder().encode(text);
    expect([...bytes]).toEqual([...new builtIn.TextEncoder().encode(text)]);
    // Some servers cut off texts in the middle of a character.
    for (let at = 0; at <= Math.min(bytes.length, 20); at++) {
      for (const part of [bytes.subarray(0, at), bytes.subarray(at)])
        expect(new TextDecoder().decode(part)).toBe(new builtIn.TextDecoder().decode(part));
    }
    const letters = String.fromCharCode(...bytes);
    expect(btoa(letters)).toBe(builtIn.btoa(letters));
  }
});
