import { Dispatcher } from './dispatcher';
import { UIEvent } from './events';
import { host } from './host';
import { report } from './report';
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
    // While the system keeps the page silent, short sounds would pile up and all be heard at its next touch.
    if (!loop && SILENCED.includes(context.state)) {
      this.#end();
      return;
    }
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
  #buffers = new Map<string, Promise<AudioBuffer>>();

  constructor() {
    host.onTouch(() => this.#wake());
  }

  /** Browsers keep a page silent until it is touched, some also after each call or change of application. */
  #wake(): void {
    const context = this.#open();
    // Refused for now: the next touch tries again.
    if (context && context.state !== 'running') context.resume().catch(() => {});
  }

  #open(): AudioContext | null {
    this.#context ??= host.createAudio();
    return this.#context;
  }

  /** Starts from 0; a sound that cannot be had sends `SOUND_ERROR` to its channel. */
  play(name: string, { loop = false, volume = 1 } = {}): SoundChannel {
    const channel = new SoundChannel();
    channel.volume = volume;
    const context = this.#open();
    if (!context) return channel;
    this.#load(name, context).then(
      buffer => channel.begin(context, buffer, loop),
      error => {
        report(`sound ${name}`, error);
        channel.emit(SOUND_ERROR, error);
      },
    );
    return channel;
  }

  /** One that failed is loaded again when it is next asked for. */
  #load(name: string, context: AudioContext): Promise<AudioBuffer> {
    let buffer = this.#buffers.get(name);
    if (!buffer) {
      buffer = this.#decode(name, context);
      buffer.catch(() => this.#buffers.delete(name));
      this.#buffers.set(name, buffer);
    }
    return buffer;
  }

  async #decode(name: string, context: AudioContext): Promise<AudioBuffer> {
    const bytes: ArrayBuffer = await (name.includes('/') ? resources.loadUrl(name, 'sound') : resources.load(name));
    // Decoding takes the bytes away from whoever holds them.
    return context.decodeAudioData(bytes.slice(0));
  }
}

/** States of a player that has to wait for a touch. Safari knows the second one. */
const SILENCED: string[] = ['suspended', 'interrupted'];

export const SOUND_ERROR = 'soundError';

export const sounds = new Sounds();
