/** A download that failed, although the file may exist: the connection was lost, or the server is busy. */
export class ConnectionError extends Error {}

/** Bytes that may precede the first tag of a web page: white space, and the byte order mark of UTF-8. */
const SKIPPED = [9, 10, 13, 32, 0xef, 0xbb, 0xbf];
const LESS_THAN = 60;

/** Returns a downloaded file. Throws if it is a web page: some hosts and networks send one while they are unavailable. */
export function checkFile(url: string, file: ArrayBuffer): ArrayBuffer {
  const firstCharacter = new Uint8Array(file).find(byte => !SKIPPED.includes(byte));
  if (firstCharacter === LESS_THAN) throw new Error(`a web page instead of ${url}`);
  return file;
}
