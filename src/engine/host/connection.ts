/** A download that failed, although the file may exist: the connection was lost, or the server is busy. */
export class ConnectionError extends Error {}

/** Bytes that may precede the first tag of a web page: white space, and the byte order mark of UTF-8. */
const SKIPPED = [9, 10, 13, 32, 0xef, 0xbb, 0xbf];
const LESS_THAN = 60;

/**
 * Returns a downloaded file. Throws if it is a web page, because some hosts and networks send one while they are
 * unavailable, or if it is JSON without its end, because Firefox accepts compressed files that were cut off.
 */
export function checkFile(url: string, file: ArrayBuffer): ArrayBuffer {
  const firstCharacter = new Uint8Array(file).find(byte => !SKIPPED.includes(byte));
  if (firstCharacter === LESS_THAN) throw new Error(`a web page instead of ${url}`);
  const end = new TextDecoder().decode(file.slice(-9));
  if (/\.json\b/.test(url) && !/[}\]]\s*$/.test(end)) throw new Error(`${url} was cut off`);
  return file;
}
