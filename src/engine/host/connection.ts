/** A download that failed, although the file may exist: the connection was lost, or the server is busy. */
export class ConnectionError extends Error {}
