import { host } from './host';

type Step = (ms: number) => void;

interface Entry {
  call: Step;
  owner: unknown;
  gone: boolean;
}

/** A hidden tab or a slow frame must not make a battle jump: what moves takes at most this much at once. */
const LONGEST_STEP = 100;

/** Calls in order of adding; one added during a round waits for the next, one removed is no longer called. */
class Calls {
  #entries: Entry[] = [];

  add(call: Step, owner?: unknown): void {
    if (!this.#entries.some(entry => entry.call === call && entry.owner === owner && !entry.gone)) {
      this.#entries.push({ call, owner, gone: false });
    }
  }

  remove(call: Step, owner?: unknown): void {
    const index = this.#entries.findIndex(entry => entry.call === call && entry.owner === owner);
    if (index < 0) return;
    this.#entries[index]!.gone = true;
    this.#entries = this.#entries.filter((_, i) => i !== index);
  }

  run(ms: number): void {
    const entries = this.#entries;
    for (let i = 0, count = entries.length; i < count; i++) {
      const entry = entries[i]!;
      if (entry.gone) continue;
      try {
        entry.call.call(entry.owner, ms);
      } catch (error) {
        console.error('frame:', error);
      }
    }
  }

  /** Takes the present calls out and runs them once. */
  flush(): void {
    const entries = this.#entries;
    if (!entries.length) return;
    this.#entries = [];
    for (const entry of entries) {
      if (entry.gone) continue;
      try {
        entry.call.call(entry.owner, 0);
      } catch (error) {
        console.error('frame:', error);
      }
    }
  }
}

/**
 * The frame: tick listeners, then all that moves (tweens, clips, skeletons, delays), calls before drawing, layout,
 * drawing.
 */
class Clock {
  /** Frames a second as the page gives them, measured over the last ones. */
  frameRate = 60;

  #ticks = new Calls();
  #moving = new Calls();
  #beforeDraw = new Calls();
  #layout = new Calls();
  #draw = new Calls();
  #start = host.now();
  #manual = 0;
  #last = NaN;
  #running = false;

  /** Real milliseconds since the start. */
  get now(): number {
    return host.now() - this.#start + this.#manual;
  }

  /** Called on every frame, with the real milliseconds since the last. */
  onTick(call: Step, owner?: unknown): void {
    this.#ticks.add(call, owner);
  }

  offTick(call: Step, owner?: unknown): void {
    this.#ticks.remove(call, owner);
  }

  /** Moves something on every frame, by at most 100 ms. */
  animate(call: Step, owner?: unknown): void {
    this.#moving.add(call, owner);
  }

  still(call: Step, owner?: unknown): void {
    this.#moving.remove(call, owner);
  }

  /** Calls once, just before the next layout and drawing. */
  beforeDraw(call: () => void, owner?: unknown): void {
    this.#beforeDraw.add(call, owner);
  }

  onLayout(call: () => void, owner?: unknown): void {
    this.#layout.add(call, owner);
  }

  onDraw(call: () => void, owner?: unknown): void {
    this.#draw.add(call, owner);
  }

  start(): void {
    if (this.#running) return;
    this.#running = true;
    const frame = () => {
      if (!this.#running) return;
      host.nextFrame(frame);
      this.#frame();
    };
    host.nextFrame(frame);
  }

  stop(): void {
    this.#running = false;
    this.#last = NaN;
  }

  #frame(): void {
    const now = this.now;
    const passed = Number.isNaN(this.#last) ? 0 : now - this.#last;
    this.#last = now;
    if (passed > 0) this.frameRate += (1000 / passed - this.frameRate) * 0.05;
    this.#run(passed);
  }

  #run(passed: number): void {
    this.#ticks.run(passed);
    this.#moving.run(Math.min(passed, LONGEST_STEP));
    this.#beforeDraw.flush();
    this.#layout.run(0);
    this.#draw.run(0);
  }

  /** One frame by hand, with time moved on: for tests and tools. */
  advance(ms: number): void {
    this.#manual += ms;
    this.#run(ms);
  }
}

export const clock = new Clock();

/** Calls once after a while, on the shared step: a hidden page holds it back. Answers how to cancel it. */
export function delay(ms: number, call: () => void, owner?: unknown): () => void {
  let left = ms;
  const step = (passed: number) => {
    left -= passed;
    if (left > 0) return;
    clock.still(step);
    call.call(owner);
  };
  clock.animate(step);
  return () => clock.still(step);
}

export const beforeDraw = (call: () => void, owner?: unknown): void => clock.beforeDraw(call, owner);
