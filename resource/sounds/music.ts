import { random } from '../art/brush';

const RATE = 22_050;

/** The five notes, from the second octave up, in hertz. */
const SCALE = [0, 2, 4, 7, 9];
const note = (step: number): number => 196 * 2 ** ((SCALE[((step % 5) + 5) % 5]! + 12 * Math.floor(step / 5)) / 12);

class Tape {
  readonly samples: Float32Array;

  constructor(seconds: number) {
    this.samples = new Float32Array(Math.ceil(seconds * RATE));
  }

  #add(at: number, value: number): void {
    const index = at % this.samples.length;
    this.samples[index]! += value;
  }

  /** A plucked string: noise that goes round a loop and mellows. What rings past the end goes on at the beginning. */
  pluck(at: number, frequency: number, loud = 0.5, seconds = 2, soft = 0.5): this {
    const loop = new Float32Array(Math.round(RATE / frequency));
    const next = random(Math.round(at * 1000 + frequency));
    for (let i = 0; i < loop.length; i++) loop[i] = next() * 2 - 1;
    const from = Math.round(at * RATE);
    for (let i = 0, count = seconds * RATE; i < count; i++) {
      const here = i % loop.length;
      const there = (i + 1) % loop.length;
      this.#add(from + i, loop[here]! * loud * Math.min(1, (count - i) / 2000));
      loop[here] = (loop[here]! * (1 - soft) + loop[there]! * soft) * 0.996;
    }
    return this;
  }

  drum(at: number, loud = 0.8, pitch = 90): this {
    const from = Math.round(at * RATE);
    let phase = 0;
    for (let i = 0; i < RATE * 0.4; i++) {
      phase += ((pitch * (0.5 + Math.exp(-i / 900))) / RATE) * Math.PI * 2;
      this.#add(from + i, Math.sin(phase) * loud * Math.exp(-i / 2600));
    }
    return this;
  }

  bell(at: number, frequency: number, loud = 0.3, seconds = 0.8): this {
    const from = Math.round(at * RATE);
    for (let i = 0; i < RATE * seconds; i++) {
      const t = i / RATE;
      const wave = Math.sin(t * frequency * 6.283) + 0.5 * Math.sin(t * frequency * 2.76 * 6.283) * Math.exp(-t * 6);
      this.#add(from + i, wave * loud * Math.exp(-t * 5));
    }
    return this;
  }

  noise(at: number, seconds: number, loud = 0.4): this {
    const from = Math.round(at * RATE);
    const next = random(9);
    let last = 0;
    for (let i = 0; i < RATE * seconds; i++) {
      last = last * 0.6 + (next() * 2 - 1) * 0.4;
      this.#add(from + i, last * loud * (1 - i / (RATE * seconds)));
    }
    return this;
  }

  /** As a sound file of 16-bit samples. */
  get bytes(): Uint8Array {
    const loudest = this.samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0.01);
    const file = Buffer.alloc(44 + this.samples.length * 2);
    file.write('RIFF', 0);
    file.writeUInt32LE(36 + this.samples.length * 2, 4);
    file.write('WAVEfmt ', 8);
    file.writeUInt32LE(16, 16);
    file.writeUInt16LE(1, 20);
    file.writeUInt16LE(1, 22);
    file.writeUInt32LE(RATE, 24);
    file.writeUInt32LE(RATE * 2, 28);
    file.writeUInt16LE(2, 32);
    file.writeUInt16LE(16, 34);
    file.write('data', 36);
    file.writeUInt32LE(this.samples.length * 2, 40);
    this.samples.forEach((value, index) => {
      file.writeInt16LE(Math.round((value / loudest) * 26_000), 44 + index * 2);
    });
    return file;
  }
}

/** Steps of the scale, one a beat; a blank rests. */
function melody(tape: Tape, steps: (number | null)[], beat: number, loud = 0.4): Tape {
  steps.forEach((step, index) => {
    if (step !== null) tape.pluck(index * beat, note(step), loud, 2.2);
  });
  return tape;
}

const _ = null;

/** The game's sounds by file name: the names end as the players' devices expect them. */
export function music(): Record<string, Uint8Array> {
  const city = new Tape(24);
  melody(
    city,
    [
      5,
      _,
      7,
      8,
      _,
      7,
      5,
      _,
      4,
      5,
      _,
      2,
      _,
      _,
      4,
      _,
      5,
      _,
      8,
      9,
      _,
      8,
      7,
      _,
      5,
      7,
      _,
      5,
      4,
      _,
      2,
      _,
      4,
      _,
      5,
      7,
      _,
      5,
      4,
      2,
      0,
      _,
      _,
      _,
      2,
      _,
      4,
      _,
    ],
    0.5,
  );
  melody(city, [-5, _, _, _, -2, _, _, _, -5, _, _, _, -3, _, _, _, -5, _, _, _, -2, _, _, _], 1, 0.25);

  const battle = new Tape(16);
  for (let i = 0; i < 32; i++) battle.drum(i * 0.5, i % 4 === 0 ? 0.9 : 0.45, i % 4 === 3 ? 130 : 85);
  melody(
    battle,
    [0, 0, 2, 4, 5, 4, 2, 0, 0, 2, 5, 7, 8, 7, 5, 4, 5, 5, 7, 8, 10, 8, 7, 5, 4, 5, 4, 2, 0, 2, 0, _],
    0.5,
    0.5,
  );

  return {
    'Bgm_n1.mp3': city.bytes,
    'Bgm_Battle1.mp3': battle.bytes,
    'Ui_Click1.mp3': new Tape(0.18).bell(0, 1180, 0.3, 0.16).bytes,
    'Event_Battle_Win.mp3': melody(new Tape(3.4), [5, 7, 9, 10, _, 12], 0.22, 0.5).drum(0).drum(1.1).bytes,
    'Event_Battle_Lose.mp3': melody(new Tape(3.4), [5, 4, 2, 0, _, -3], 0.36, 0.4).bytes,
    'gain.mp3': new Tape(0.6).bell(0, 880, 0.3).bell(0.08, 1320, 0.3, 0.5).bytes,
    'hit.mp3': new Tape(0.3).noise(0, 0.16).drum(0, 0.5, 120).bytes,
  };
}
