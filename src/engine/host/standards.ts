/** Polyfills for global functions that some apps lack. The start script for apps loads this file first. */
const world = globalThis as Record<string, unknown>;

/** A lone surrogate: half of a character that takes two UTF-16 units. */
const HALVES = /[\ud800-\udfff]/gu;

const bytesOf = (text: string): Uint8Array =>
  Uint8Array.from(unescape(encodeURIComponent(text.replace(HALVES, '\ufffd'))), letter => letter.charCodeAt(0));

/** Long texts are built in pieces, because the number of arguments of a call is limited. */
const PIECE = 8192;

function textOf(bytes: Uint8Array): string {
  let text = '';
  for (let at = 0; at < bytes.length; at += PIECE) text += String.fromCharCode(...bytes.subarray(at, at + PIECE));
  return text;
}

world['navigator'] ??= { userAgent: '' };
world['performance'] ??= { now: Date.now };

world['TextEncoder'] ??= class {
  encode = bytesOf;
};

world['TextDecoder'] ??= class {
  decode(bytes: Uint8Array | ArrayBuffer): string {
    return decodeURIComponent(escape(textOf(bytes instanceof ArrayBuffer ? new Uint8Array(bytes) : bytes)));
  }
};

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

world['btoa'] ??= (text: string): string => {
  let coded = '';
  for (let at = 0; at < text.length; at += 3) {
    const three = [0, 1, 2].map(step => text.charCodeAt(at + step) || 0);
    const bits = (three[0]! << 16) | (three[1]! << 8) | three[2]!;
    const letters = [18, 12, 6, 0].map(shift => LETTERS[(bits >> shift) & 63]!);
    coded += letters
      .slice(0, Math.min(4, text.length - at + 1))
      .join('')
      .padEnd(4, '=');
  }
  return coded;
};

world['structuredClone'] ??= <T>(value: T): T => (value === undefined ? value : JSON.parse(JSON.stringify(value)));

export {};
