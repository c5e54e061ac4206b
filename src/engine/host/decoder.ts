import type { Pixels } from './pixels';

/** Pictures are decoded beside the game, where there is a thread for it: a large one would hold it up for some frames. */
export class Decoder {
  /** Only once it stands: no picture waits for a script that is still on its way, or never comes. */
  #thread: Worker | undefined;

  constructor() {
    try {
      const thread = new Worker(new URL('./pixels.ts', import.meta.url), { type: 'module' });
      thread.onmessage = () => {
        this.#thread = thread;
      };
    } catch {
      // Scripts from another host may start none.
    }
  }

  /** Nothing where it cannot say: the picture has to be decoded here. */
  async decode(file: ArrayBuffer): Promise<Pixels | undefined> {
    if (!this.#thread) return undefined;
    const { port1, port2 } = new MessageChannel();
    this.#thread.postMessage(file, [port2]);
    const pixels = await new Promise<Pixels | undefined>(resolve => {
      port1.onmessage = ({ data }) => resolve(data);
    });
    port1.close();
    return pixels;
  }
}
