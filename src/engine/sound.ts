import { clock } from './clock';
import { Dispatcher } from './dispatcher';
import { UIEvent } from './events';
import { host } from './host/host';
import { report } from './report';
import { resources } from './resources';
import type { Wanted } from './retries';

interface Sound {
  buffer: AudioBuffer;
  /** After how many seconds a tune repeats; 0 if its file doesn't tell. The file itself is a little longer. */
  period: number;
}

/** Where a tune continues when it repeats, in seconds. This skips the silence that encoders add at the beginning. */
const LOOP_START = 0.15;

/** Download priority of sounds that must not wait for pictures. */
export const SOUND_PRIORITY = 1;

/** A playing sound, or one that is still loading. */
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

  /** Starts the sound. `waitedMs` is how long it had to wait for its file. */
  begin(context: AudioContext, { buffer, period }: Sound, loop: boolean, waitedMs: number): void {
    if (this.#stopped) return;
    // Short sounds would accumulate and all play at once: when their file arrives or, while the system mutes the page, at
    // the next touch. A sound that would be over by now comes too late.
    const isTooLate = waitedMs > 1000 * buffer.duration;
    if (!loop && (isTooLate || MUTED_STATES.includes(context.state))) {
      this.#end();
      return;
    }
    this.#gain = context.createGain();
    this.#gain.gain.value = this.#volume;
    this.#gain.connect(context.destination);
    this.#source = context.createBufferSource();
    this.#source.buffer = buffer;
    this.#source.loop = loop;
    if (period) Object.assign(this.#source, { loopStart: LOOP_START, loopEnd: LOOP_START + period });
    this.#source.connect(this.#gain);
    this.#source.onended = () => {
      if (!this.#stopped) this.#end();
    };
    this.#source.start();
  }

  /** Stops the sound. If it is still loading, it never starts. */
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

/** Plays sounds by resource name or address, any number at the same time. */
class Sounds {
  #context: AudioContext | null = null;
  #sounds = new Map<string, Promise<Sound>>();

  constructor() {
    host.onTouch(() => this.#resume());
  }

  /** Browsers mute a page until it is touched. Some do so again after each phone call or switch to another app. */
  #resume(): void {
    const context = this.#open();
    // If the browser refuses, the next touch tries again.
    if (context && context.state !== 'running') context.resume().catch(() => {});
  }

  /** Creates the audio context before the first touch, because this takes a moment. */
  prepare(): void {
    this.#open();
  }

  #open(): AudioContext | null {
    this.#context ??= host.createAudio();
    return this.#context;
  }

  /** Loads a short sound before it is needed. If this fails, the first playback tries again. */
  load(name: string): void {
    const context = this.#open();
    if (context) this.#load(name, context).catch(() => {});
  }

  /** Plays a sound from its beginning. If it cannot be loaded, its channel sends `SOUND_ERROR`. */
  play(name: string, { loop = false, volume = 1 } = {}): SoundChannel {
    const channel = new SoundChannel();
    channel.volume = volume;
    const context = this.#open();
    if (!context) return channel;
    const isLoaded = resources.isLoaded(name);
    const requestedAt = clock.now;
    // Music may also begin after a lost connection.
    this.#load(name, context, loop ? () => !channel.stopped : undefined).then(
      sound => channel.begin(context, sound, loop, isLoaded ? 0 : clock.now - requestedAt),
      error => {
        report(`sound ${name}`, error);
        channel.emit(SOUND_ERROR, error);
      },
    );
    return channel;
  }

  /** Loads and decodes a sound once. A failed load is repeated at the next request. */
  async #load(name: string, context: AudioContext, isWanted?: Wanted): Promise<Sound> {
    const known = this.#sounds.get(name);
    if (known) return known;
    if (name.includes('/')) resources.register(name, 'sound', name);
    // Only music can wait for pictures.
    const bytes: ArrayBuffer = await resources.load(name, isWanted ? 0 : SOUND_PRIORITY, isWanted);
    // Another channel may have loaded the sound meanwhile.
    const sound = this.#sounds.get(name) ?? this.#decode(bytes, context);
    this.#sounds.set(name, sound);
    sound.catch(() => this.#sounds.delete(name));
    return sound;
  }

  async #decode(bytes: ArrayBuffer, context: AudioContext): Promise<Sound> {
    // Decoding detaches the buffer, so it gets a copy.
    return { buffer: await context.decodeAudioData(bytes.slice(0)), period: periodOf(bytes) };
  }
}

/** Returns the length in the file's ID3 tag in seconds, or 0. The tag has it in milliseconds. */
function periodOf(bytes: ArrayBuffer): number {
  const tag = String.fromCharCode(...new Uint8Array(bytes, 0, Math.min(bytes.byteLength, TAG_BYTES)));
  return Number(/^ID3.*TLEN.{7}(\d+)/s.exec(tag)?.[1] ?? 0) / 1000;
}

/** How many bytes are searched for the length. It is at the beginning of the tag. */
const TAG_BYTES = 256;

/** States of an audio context that is muted until the next touch. Only Safari has the second one. */
const MUTED_STATES: string[] = ['suspended', 'interrupted'];

export const SOUND_ERROR = 'soundError';

export const sounds = new Sounds();
