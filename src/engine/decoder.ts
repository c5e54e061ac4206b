import type { Pixels } from './pixels';

/** Pictures are decoded beside the game, where there is a thread for it: a large one would hold it up for some frames. */
export class Decoder {
  #thread: Worker | undefined;
  /** The thread could not be had after all. */
  #gone: Promise<undefined> | undefined;

  constructor() {
    try {
      const thread = new Worker(new URL('./pixels.ts', import.meta.url), { type: 'module' });
      this.#gone = new Promise(resolve => {
        thread.onerror = () => {
          this.#thread = undefined;
          resolve(undefined);
        };
      });
      this.#thread = thread;
    } catch {
      // Scripts from another host may start none.
    }
  }

  /** Nothing where it cannot say: the picture has to be decoded here. */
  async decode(file: ArrayBuffer): Promise<Pixels | undefined> {
    if (!this.#thread) return undefined;
    const { port1, port2 } = new MessageChannel();
    this.#thread.postMessage(file, [port2]);
    const answer = new Promise<Pixels | undefined>(resolve => {
      port1.onmessage = ({ data }) => resolve(data);
    });
    const pixels = await Promise.race([answer, this.#gone]);
    port1.close();
    return pixels;
  }
}
