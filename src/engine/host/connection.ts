/** A download that failed, although the file may exist: the connection was lost, or the server is busy. */
export class ConnectionError extends Error {}

/** Returns a downloaded file. Throws if it is a web page: some hosts and networks send one while they are unavailable. */
export function checkFile(url: string, file: ArrayBuffer): ArrayBuffer {
  if (/^\s*</.test(new TextDecoder().decode(file.slice(0, 100)))) throw new Error(`a web page instead of ${url}`);
  return file;
}
