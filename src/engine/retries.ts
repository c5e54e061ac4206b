import { clock } from './clock';
import { ConnectionError } from './host/connection';
import { startTimeout } from './host/timeout';

/** Length of the first pause before a failed download is repeated. Each further pause is twice as long. */
const FIRST_PAUSE_MS = 500;
/** A longer pause ends only when the connection is back. The file may not exist, so it must not be requested forever. */
const LONGEST_PAUSE_MS = 60_000;
/** How long the connection may fail before a download does, in ms. */
const PATIENCE_MS = 3000;

/** Whether the caller still wants a file that could not be downloaded for this many milliseconds. */
export type Wanted = (waitedMs: number) => boolean;

/** A pause of all downloads that have failed equally often. It returns the length of the next one. */
interface Pause {
  next: Promise<number>;
  end: (nextMs: number) => void;
}

/** Repeats downloads while the connection fails. */
export class Retries {
  /** Current pauses by length. */
  #pauses = new Map<number, Pause>();

  /** Downloads a file. While the connection fails, it tries again as long as the file is wanted: a few seconds by default. */
  async run<T>(download: () => Promise<T>, isWanted: Wanted = waitedMs => waitedMs < PATIENCE_MS): Promise<T> {
    const start = clock.now;
    for (let pauseMs = FIRST_PAUSE_MS; ; ) {
      try {
        return await download();
      } catch (error) {
        const waitedMs = clock.now - start;
        if (!(error instanceof ConnectionError) || !isWanted(waitedMs)) throw error;
        pauseMs = await this.#pause(pauseMs).next;
        // The caller may have lost interest during the pause. The pause itself does not count, so one more try follows.
        if (!isWanted(waitedMs)) throw error;
      }
    }
  }

  #pause(ms: number): Pause {
    const known = this.#pauses.get(ms);
    if (known) return known;
    const pause = {} as Pause;
    const cancel = ms > LONGEST_PAUSE_MS ? () => {} : startTimeout(ms, () => pause.end(2 * ms));
    pause.next = new Promise(resolve => {
      pause.end = nextMs => {
        cancel();
        this.#pauses.delete(ms);
        resolve(nextMs);
      };
    });
    this.#pauses.set(ms, pause);
    return pause;
  }

  /** Repeats all failed downloads at once, because the connection seems to be back. */
  now(): void {
    for (const pause of [...this.#pauses.values()]) pause.end(FIRST_PAUSE_MS);
  }
}
