/** Polyfills for global functions that some apps lack. The start script for apps loads this file first. */
const world = globalThis as Record<string, unknown>;

/** A lone surrogate: half of a character that takes two UTF-16 units. */
const HALVES = /[\ud800-\udfff]/gu;

const bytesOf = (text: string): Uint8Array =>
  Uint8Array.from(unescape(encodeURIComponent(text.replace(HALVES, '\ufffd'))), letter => letter.charCodeAt(0));

/** Long texts are built in pieces, because the number of arguments of a call is limited. */
const PIECE = 8192;

/** Decodes UTF-8. Some servers cut off texts in the middle of a character, which is then replaced by "\ufffd". */
function textOf(bytes: Uint8Array): string {
  let text = '';
  const codes: number[] = [];
  for (let at = 0; at < bytes.length; ) {
    const first = bytes[at++]!;
    // Number of bytes that must follow the first one. A negative number marks a byte that cannot be the first one.
    let missing = first < 0x80 ? 0 : first < 0xc0 ? -1 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3;
    let code = first & (0x7f >> missing);
    for (; missing > 0 && (bytes[at]! & 0xc0) === 0x80; missing--) code = (code << 6) | (bytes[at++]! & 0x3f);
    codes.push(missing || code > 0x10ffff ? 0xfffd : code);
    if (codes.length === PIECE) text += String.fromCodePoint(...codes.splice(0));
  }
  text += String.fromCodePoint(...codes);
  // The byte order mark is not part of the text.
  return text.replace(/^\ufeff/, '');
}

world['navigator'] ??= { userAgent: '' };
world['performance'] ??= { now: Date.now };

world['TextEncoder'] ??= class {
  encode = bytesOf;
};

world['TextDecoder'] ??= class {
  decode(bytes: Uint8Array | ArrayBuffer): string {
    return textOf(bytes instanceof ArrayBuffer ? new Uint8Array(bytes) : bytes);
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
