const reported = new Set<string>();

/** Logs an error in one line, and only once, so that an error in every frame doesn't flood the log. */
export function report(what: string, error?: unknown): void {
  const line = error === undefined ? what : `${what}: ${error instanceof Error ? error.message : error}`;
  if (reported.has(line)) return;
  reported.add(line);
  console.error(line);
}

/** Returns the line of the stack that names the code that threw. */
export function stackLineOf(error: unknown): string {
  const lines = error instanceof Error ? (error.stack?.split('\n') ?? []) : [];
  return lines.find(line => /:\d+:\d+\)?$/.test(line))?.trim() ?? '';
}
