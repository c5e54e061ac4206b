import { random } from '../art/brush';

export const RATE = 22_050;
/** Encoded files have gaps at both ends. A repeating tune is this much longer, so that its loop can skip the gaps. */
const OVERLAP_SECONDS = 0.25;
/** Maximum volume, with a reserve for the encoder. */
const LOUDEST = 0.8;
const TURN = Math.PI * 2;

/** A buffer into which instruments play. Notes that exceed its end continue at its beginning, so that it loops. */
export class Tape {
  readonly #samples: Float32Array;
  #repeats = false;

  constructor(readonly seconds: number) {
    this.#samples = new Float32Array(Math.ceil(seconds * RATE));
  }

  #add(at: number, value: number): void {
    this.#samples[at % this.#samples.length]! += value;
  }

  /** Adds a plucked string: noise that repeats and becomes softer. Softer strings sound darker. */
  pluck(at: number, frequency: number, loud = 0.5, seconds = 2.2, soft = 0.5): this {
    const loop = new Float32Array(Math.max(2, Math.round(RATE / frequency)));
    const next = random(Math.round(at * 1000 + frequency));
    for (let i = 0; i < loop.length; i++) loop[i] = next() * 2 - 1;
    const from = Math.round(at * RATE);
    const count = Math.round(seconds * RATE);
    for (let i = 0; i < count; i++) {
      const here = i % loop.length;
      const there = (i + 1) % loop.length;
      this.#add(from + i, loop[here]! * loud * Math.min(1, (count - i) / 2000));
      loop[here] = (loop[here]! * (1 - soft) + loop[there]! * soft) * 0.997;
    }
    return this;
  }

  /** Adds a bamboo flute: a pure tone with breath and a slight vibrato. */
  flute(at: number, frequency: number, seconds: number, loud = 0.16): this {
    const from = Math.round(at * RATE);
    const next = random(Math.round(frequency));
    let phase = 0;
    for (let i = 0, count = seconds * RATE; i < count; i++) {
      const t = i / RATE;
      phase += (frequency * (1 + 0.006 * Math.sin(t * 33) * Math.min(1, t * 2)) * TURN) / RATE;
      const swell = Math.min(1, t * 9) * Math.min(1, (seconds - t) * 6);
      const wave = Math.sin(phase) + 0.28 * Math.sin(phase * 2) + 0.1 * Math.sin(phase * 3) + (next() - 0.5) * 0.12;
      this.#add(from + i, wave * swell * loud);
    }
    return this;
  }

  drum(at: number, loud = 0.8, pitch = 90): this {
    const from = Math.round(at * RATE);
    let phase = 0;
    for (let i = 0; i < RATE * 0.4; i++) {
      phase += ((pitch * (0.5 + Math.exp(-i / 900))) / RATE) * TURN;
      this.#add(from + i, Math.sin(phase) * loud * Math.exp(-i / 2600));
    }
    return this;
  }

  bell(at: number, frequency: number, loud = 0.3, seconds = 0.8): this {
    const from = Math.round(at * RATE);
    for (let i = 0; i < RATE * seconds; i++) {
      const t = i / RATE;
      const wave = Math.sin(t * frequency * TURN) + 0.5 * Math.sin(t * frequency * 2.76 * TURN) * Math.exp(-t * 6);
      this.#add(from + i, wave * loud * Math.exp((-t * 4) / seconds) * Math.min(1, (seconds - t) * 20));
    }
    return this;
  }

  /** Adds noise, such as wind or clashing steel. With `rise` it becomes louder first, like an approaching blade. */
  noise(at: number, seconds: number, loud = 0.4, dull = 0.6, rise = false): this {
    const from = Math.round(at * RATE);
    const next = random(9);
    let last = 0;
    for (let i = 0, count = RATE * seconds; i < count; i++) {
      last = last * dull + (next() * 2 - 1) * (1 - dull);
      const share = i / count;
      this.#add(from + i, last * loud * (rise ? Math.sin(share * Math.PI) : 1 - share));
    }
    return this;
  }

  /** Marks the sound as a tune that repeats. */
  repeated(): this {
    this.#repeats = true;
    return this;
  }

  /** Length of a repeating tune in seconds; `undefined` if it plays once. */
  get period(): number | undefined {
    return this.#repeats ? this.seconds : undefined;
  }

  /** The samples at maximum volume. */
  get samples(): Float32Array {
    const loudest = this.#samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0.01);
    const more = this.#repeats ? OVERLAP_SECONDS * RATE : 0;
    return Float32Array.from(
      { length: this.#samples.length + more },
      (_, at) => (this.#samples[at % this.#samples.length]! / loudest) * LOUDEST,
    );
  }
}
