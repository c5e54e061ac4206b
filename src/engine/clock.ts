import { host } from './host/host';
import { placeOf, report } from './report';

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
    if (!this.#entries.some(entry => entry.call === call && entry.owner === owner)) {
      this.#entries.push({ call, owner, gone: false });
    }
  }

  remove(call: Step, owner?: unknown): void {
    const found = this.#entries.find(entry => entry.call === call && entry.owner === owner);
    if (!found) return;
    found.gone = true;
    this.#entries = this.#entries.filter(entry => entry !== found);
  }

  run(ms: number): void {
    this.#call(this.#entries, ms);
  }

  /** Calls those of now and forgets them. */
  runOnce(): void {
    const entries = this.#entries;
    if (!entries.length) return;
    this.#entries = [];
    this.#call(entries, 0);
  }

  /** Lists are replaced on removal and only grow at the end, so this walk sees what was there when it began. */
  #call(entries: Entry[], ms: number): void {
    for (let i = 0, count = entries.length; i < count; i++) {
      const entry = entries[i]!;
      if (entry.gone) continue;
      try {
        entry.call.call(entry.owner, ms);
      } catch (error) {
        report(`frame ${placeOf(error)}`, error);
      }
    }
  }
}

/** What moves: tweens go first, so that clips and delays find everything in its place. */
type Mover = 'tween' | 'clip' | 'delay';

/**
 * The frame: tick listeners, then all that moves (tweens, clips and skeletons, delays), calls before drawing, layout,
 * drawing.
 */
class Clock {
  /** Frames a second as the page gives them, measured over the last ones. */
  frameRate = 60;

  #ticks = new Calls();
  #movers: Record<Mover, Calls> = { tween: new Calls(), clip: new Calls(), delay: new Calls() };
  #beforeDraw = new Calls();
  #layout = new Calls();
  #draw = new Calls();
  #start = host.now();
  #manual = 0;
  #last = NaN;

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
  animate(call: Step, owner?: unknown, mover: Mover = 'tween'): void {
    this.#movers[mover].add(call, owner);
  }

  still(call: Step, owner?: unknown, mover: Mover = 'tween'): void {
    this.#movers[mover].remove(call, owner);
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

  /** From now on the page's frames drive the clock. */
  start(): void {
    const frame = () => {
      host.nextFrame(frame);
      this.#frame();
    };
    host.nextFrame(frame);
  }

  #frame(): void {
    const now = this.now;
    const passed = Number.isNaN(this.#last) ? 0 : now - this.#last;
    this.#last = now;
    if (passed > 0) this.frameRate += (1000 / passed - this.frameRate) * 0.05;
    this.#run(passed);
  }

  #run(passed: number): void {
    const step = Math.min(passed, LONGEST_STEP);
    this.#ticks.run(passed);
    this.#movers.tween.run(step);
    this.#movers.clip.run(step);
    this.#movers.delay.run(step);
    this.#beforeDraw.runOnce();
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
  const cancel = () => clock.still(step, undefined, 'delay');
  const step = (passed: number) => {
    left -= passed;
    if (left > 0) return;
    cancel();
    call.call(owner);
  };
  clock.animate(step, undefined, 'delay');
  return cancel;
}

export const beforeDraw = (call: () => void, owner?: unknown): void => clock.beforeDraw(call, owner);
