import { Dispatcher } from './dispatcher';
import { UIEvent } from './events';
import { host } from './host';
import { resources } from './resources';

/** One sound being heard, or about to be. */
export class SoundChannel extends Dispatcher {
  #source: AudioBufferSourceNode | null = null;
  #gain: GainNode | null = null;
  #volume = 1;
  #stopped = false;

  get volume(): number {
    return this.#volume;
  }
  set volume(value: number) {
    this.#volume = value;
    if (this.#gain) this.#gain.gain.value = value;
  }

  get stopped(): boolean {
    return this.#stopped;
  }

  begin(context: AudioContext, buffer: AudioBuffer, loop: boolean): void {
    if (this.#stopped) return;
    this.#gain = context.createGain();
    this.#gain.gain.value = this.#volume;
    this.#gain.connect(context.destination);
    this.#source = context.createBufferSource();
    this.#source.buffer = buffer;
    this.#source.loop = loop;
    this.#source.connect(this.#gain);
    this.#source.onended = () => {
      if (!this.#stopped) this.#end();
    };
    this.#source.start();
  }

  /** Also before it has loaded: then it never starts. */
  stop(): void {
    if (this.#stopped) return;
    this.#stopped = true;
    this.#source?.stop();
    this.#gain?.disconnect();
  }

  #end(): void {
    this.#stopped = true;
    this.#gain?.disconnect();
    this.emit(UIEvent.COMPLETE);
  }
}

/** Plays sounds by resource name or address; many short ones at a time. */
class Sounds {
  #context: AudioContext | null = null;
  #buffers = new Map<string, AudioBuffer>();

  constructor() {
    // Browsers keep a page silent until its first touch.
    host.onFirstTouch(() => void this.#open()?.resume());
  }

  #open(): AudioContext | null {
    this.#context ??= host.createAudio();
    return this.#context;
  }

  /** Starts from 0; a sound that cannot be had sends `ERROR` to its channel. */
  play(name: string, { loop = false, volume = 1 } = {}): SoundChannel {
    const channel = new SoundChannel();
    channel.volume = volume;
    void this.#load(name).then(
      buffer => buffer && this.#context && channel.begin(this.#context, buffer, loop),
      error => {
        console.error(`sound ${name}: ${error instanceof Error ? error.message : error}`);
        channel.emit(SOUND_ERROR, error);
      },
    );
    return channel;
  }

  async #load(name: string): Promise<AudioBuffer | undefined> {
    const known = this.#buffers.get(name);
    if (known) return known;
    const context = this.#open();
    if (!context) return undefined;
    const bytes: ArrayBuffer = await (name.includes('/') ? resources.loadUrl(name, 'sound') : resources.load(name));
    const buffer = await context.decodeAudioData(bytes.slice(0));
    this.#buffers.set(name, buffer);
    return buffer;
  }

  release(name: string): void {
    this.#buffers.delete(name);
    resources.release(name);
  }

  suspend(): void {
    void this.#context?.suspend();
  }

  resume(): void {
    void this.#context?.resume();
  }
}

export const SOUND_ERROR = 'soundError';

export const sounds = new Sounds();
