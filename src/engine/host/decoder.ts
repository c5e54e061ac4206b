import type { Pixels } from './pixels';

/** Decodes pictures in a worker, if possible. In the main thread, large ones would block the game for some frames. */
export class Decoder {
  /** The worker, once it has reported that it works. Pictures don't wait for it, because its script may never load. */
  #worker: Worker | undefined;

  constructor() {
    try {
      const worker = new Worker(new URL('./pixels.ts', import.meta.url), { type: 'module' });
      worker.onmessage = () => {
        this.#worker = worker;
      };
    } catch {
      // A script from another origin can't start a worker.
    }
  }

  /** Returns `undefined` if there is no worker or it fails. Then the caller must decode the picture. */
  async decode(file: ArrayBuffer): Promise<Pixels | undefined> {
    if (!this.#worker) return undefined;
    const { port1, port2 } = new MessageChannel();
    this.#worker.postMessage(file, [port2]);
    const pixels = await new Promise<Pixels | undefined>(resolve => {
      port1.onmessage = ({ data }) => resolve(data);
    });
    port1.close();
    return pixels;
  }
}
