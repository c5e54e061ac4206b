import { Dispatcher } from './dispatcher';
import { UIEvent } from './events';
import { host } from './host/host';
import { report } from './report';
import { resources } from './resources';

interface Sound {
  buffer: AudioBuffer;
  /** After how many seconds a tune begins anew, if its file says so; it then goes on a little past them. */
  period: number;
}

/** Repeating turns back to here: before it may be the silence that encoders leave. */
const TURN_BACK = 0.15;

/** One sound being heard, or about to be. */
class SoundChannel extends Dispatcher {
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

  begin(context: AudioContext, { buffer, period }: Sound, loop: boolean): void {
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
    if (period) Object.assign(this.#source, { loopStart: TURN_BACK, loopEnd: TURN_BACK + period });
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
  #sounds = new Map<string, Promise<Sound>>();

  constructor() {
    host.onTouch(() => this.#wake());
  }

  /** Browsers keep a page silent until it is touched, some also after each call or change of application. */
  #wake(): void {
    const context = this.#open();
    // Refused for now: the next touch tries again.
    if (context && context.state !== 'running') context.resume().catch(() => {});
  }

  /** Takes a moment, which is better spent before the first touch than in it. */
  prepare(): void {
    this.#open();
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
      sound => channel.begin(context, sound, loop),
      error => {
        report(`sound ${name}`, error);
        channel.emit(SOUND_ERROR, error);
      },
    );
    return channel;
  }

  /** One that failed is loaded again when it is next asked for. */
  #load(name: string, context: AudioContext): Promise<Sound> {
    let sound = this.#sounds.get(name);
    if (!sound) {
      sound = this.#decode(name, context);
      sound.catch(() => this.#sounds.delete(name));
      this.#sounds.set(name, sound);
    }
    return sound;
  }

  async #decode(name: string, context: AudioContext): Promise<Sound> {
    const bytes: ArrayBuffer = await (name.includes('/') ? resources.loadUrl(name, 'sound') : resources.load(name));
    // Decoding takes the bytes away from whoever holds them.
    return { buffer: await context.decodeAudioData(bytes.slice(0)), period: periodOf(bytes) };
  }
}

/** The length in milliseconds that the tag of a file may hold, in seconds. */
function periodOf(bytes: ArrayBuffer): number {
  const tag = String.fromCharCode(...new Uint8Array(bytes, 0, Math.min(bytes.byteLength, TAG_BYTES)));
  return Number(/^ID3.*TLEN.{7}(\d+)/s.exec(tag)?.[1] ?? 0) / 1000;
}

/** The length stands at the beginning of a tag. */
const TAG_BYTES = 256;

/** States of a player that has to wait for a touch. Safari knows the second one. */
const SILENCED: string[] = ['suspended', 'interrupted'];

export const SOUND_ERROR = 'soundError';

export const sounds = new Sounds();
