const { stdout, stderr } = process;
const write = stdout.write.bind(stdout);

/** State of all running work by its name, such as "12 of 40 pictures". */
const running = new Map<string, string>();

/** Replaces the last line of the terminal, where the next output will begin. Logs would keep every state. */
function drawLine(text = ''): void {
  // Some containers report 0 columns.
  if (stdout.isTTY) write(`${text.slice(0, (stdout.columns || 80) - 1)}\x1b[K\r`);
}

function drawProgress(): void {
  const works = [...running].map(([name, state]) => `${name} ${state}`.trim());
  if (works.length) drawLine(`${Math.round(performance.now() / 1000)} s: ${works.join(', ')}`);
}

if (stdout.isTTY) {
  setInterval(drawProgress, 1000).unref();
  // Other output would only cover the beginning of the line.
  for (const stream of [stdout, stderr]) {
    const print = stream.write.bind(stream) as (...args: unknown[]) => boolean;
    stream.write = (...args: unknown[]) => {
      if (running.size) drawLine();
      return print(...args);
    };
  }
}

/** Shows some work in the last line of the terminal until it ends, with the seconds since the start of this process. */
export async function showWhile<T>(name: string, work: () => Promise<T>): Promise<T> {
  running.set(name, '');
  try {
    return await work();
  } finally {
    running.delete(name);
    drawLine();
  }
}

/** Shows how far some running work is. */
export function showState(name: string, state: string): void {
  if (running.has(name)) running.set(name, state);
}
