/** A download that failed, although the file may exist: the connection was lost, or the server is busy. */
export class ConnectionError extends Error {}

const [SPACE, LESS_THAN] = [32, 60];

/** Returns a downloaded file. Throws if it is a web page: some hosts and networks send one while they are unavailable. */
export function checkFile(url: string, file: ArrayBuffer): ArrayBuffer {
  const firstCharacter = new Uint8Array(file).find(byte => byte > SPACE);
  if (firstCharacter === LESS_THAN) throw new Error(`a web page instead of ${url}`);
  return file;
}
