const reported = new Set<string>();

/** Logs a fault in one line, and only the first time: what fails in every frame must not bury the rest. */
export function report(what: string, error?: unknown): void {
  const line = error === undefined ? what : `${what}: ${error instanceof Error ? error.message : error}`;
  if (reported.has(line)) return;
  reported.add(line);
  console.error(line);
}

/** The line of code that threw. */
export function placeOf(error: unknown): string {
  const lines = error instanceof Error ? (error.stack?.split('\n') ?? []) : [];
  return lines.find(line => /:\d+:\d+\)?$/.test(line))?.trim() ?? '';
}
