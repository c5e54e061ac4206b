/** Constant of XXTEA, the cipher for the account server and the game servers. It works on 32-bit words. */
export const DELTA = 0x9e3779b9;

type Words = Uint32Array;

/** Converts bytes to little-endian words. With `length`, an extra word holds the number of bytes. */
function toWords(bytes: Uint8Array, length: boolean): Words {
  const count = Math.ceil(bytes.length / 4);
  const words = new Uint32Array(length ? count + 1 : count);
  for (let i = 0; i < bytes.length; i++) words[i >> 2]! |= bytes[i]! << ((i & 3) << 3);
  if (length) words[count] = bytes.length;
  return words;
}

/** Converts words back to bytes. With `length`, the last word holds the number of bytes. */
function toBytes(words: Words, length: boolean): Uint8Array {
  let count = words.length * 4;
  if (length) {
    const byteCount = words.at(-1)!;
    if (byteCount > count) throw new Error(`invalid cipher block: length ${byteCount} in a block of ${count} bytes`);
    count = byteCount;
  }
  const bytes = new Uint8Array(count);
  for (let i = 0; i < count; i++) bytes[i] = (words[i >> 2] ?? 0) >>> ((i & 3) << 3);
  return bytes;
}

function keyWords(key: string): Words {
  const words = toWords(new TextEncoder().encode(key), false);
  if (words.length >= 4) return words;
  const padded = new Uint32Array(4);
  padded.set(words);
  return padded;
}

function MX(sum: number, y: number, z: number, p: number, e: number, key: Words): number {
  return (((z >>> 5) ^ (y << 2)) + ((y >>> 3) ^ (z << 4))) ^ ((sum ^ y) + (key[(p & 3) ^ e]! ^ z));
}

function encryptInner(words: Words, key: Words): Words {
  const n = words.length;
  if (n < 2) return words;
  let z = words[n - 1]!;
  let sum = 0;
  for (let rounds = 6 + Math.floor(52 / n); rounds > 0; rounds--) {
    sum = (sum + DELTA) >>> 0;
    const e = (sum >>> 2) & 3;
    for (let p = 0; p < n; p++) {
      const y = words[p + 1 < n ? p + 1 : 0]!;
      words[p]! += MX(sum, y, z, p, e, key);
      z = words[p]!;
    }
  }
  return words;
}

function decryptInner(words: Words, key: Words): Words {
  const n = words.length;
  if (n < 2) return words;
  let y = words[0]!;
  const rounds = 6 + Math.floor(52 / n);
  for (let sum = Math.imul(rounds, DELTA) >>> 0; sum !== 0; sum = (sum - DELTA) >>> 0) {
    const e = (sum >>> 2) & 3;
    for (let p = n - 1; p >= 0; p--) {
      const z = words[p > 0 ? p - 1 : n - 1]!;
      words[p]! -= MX(sum, y, z, p, e, key);
      y = words[p]!;
    }
  }
  return words;
}

/** Encrypts a text. Returns `undefined` for an empty one. */
export function encrypt(text: string, key: string): Uint8Array | undefined {
  if (!text) return undefined;
  return toBytes(encryptInner(toWords(new TextEncoder().encode(text), true), keyWords(key)), false);
}

/** Decrypts a text. Throws if the bytes are not a valid block. */
export function decrypt(bytes: Uint8Array, key: string): string | undefined {
  if (!bytes.length) return undefined;
  return new TextDecoder().decode(toBytes(decryptInner(toWords(bytes, false), keyWords(key)), true));
}
