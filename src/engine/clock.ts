import { host } from './host/host';
import { report } from './report';

type Step = (ms: number) => void;

interface Entry {
  call: Step;
  owner: unknown;
  removed: boolean;
}

/** Longest step of an animation, so that a battle doesn't jump after a slow frame or in a tab that was hidden. */
const LONGEST_STEP_MS = 100;

/** Callbacks in the order of adding. One added during a round runs in the next; a removed one is not called. */
class Calls {
  #entries: Entry[] = [];

  add(call: Step, owner?: unknown): void {
    if (!this.#entries.some(entry => entry.call === call && entry.owner === owner)) {
      this.#entries.push({ call, owner, removed: false });
    }
  }

  remove(call: Step, owner?: unknown): void {
    const found = this.#entries.find(entry => entry.call === call && entry.owner === owner);
    if (!found) return;
    found.removed = true;
    this.#entries = this.#entries.filter(entry => entry !== found);
  }

  run(ms: number): void {
    this.#call(this.#entries, ms);
  }

  /** Calls the callbacks added so far and removes them. */
  runOnce(): void {
    const entries = this.#entries;
    if (!entries.length) return;
    this.#entries = [];
    this.#call(entries, 0);
  }

  /** Calls all entries. Those added meanwhile come after `count`. Removed ones stay in this array, but are marked. */
  #call(entries: Entry[], ms: number): void {
    for (let i = 0, count = entries.length; i < count; i++) {
      const entry = entries[i]!;
      if (entry.removed) continue;
      try {
        entry.call.call(entry.owner, ms);
      } catch (error) {
        report('frame', error);
      }
    }
  }
}

/** Kinds of animations, in the order in which a frame runs them. So clips and delays see the positions after tweens. */
type AnimationKind = 'tween' | 'clip' | 'delay';

/** Runs each frame: tick listeners, tweens, clips and skeletons, delays, callbacks before drawing, layout, drawing. */
class Clock {
  /** Average frames per second of the page. */
  frameRate = 60;

  #ticks = new Calls();
  #animations: Record<AnimationKind, Calls> = { tween: new Calls(), clip: new Calls(), delay: new Calls() };
  #beforeDraw = new Calls();
  #layout = new Calls();
  #draw = new Calls();
  #start = host.now();
  #advancedMs = 0;
  #lastFrameAt = NaN;

  /** Real milliseconds since the start. */
  get now(): number {
    return host.now() - this.#start + this.#advancedMs;
  }

  /** Adds a callback for every frame. It receives the real milliseconds since the last frame. */
  onTick(call: Step, owner?: unknown): void {
    this.#ticks.add(call, owner);
  }

  offTick(call: Step, owner?: unknown): void {
    this.#ticks.remove(call, owner);
  }

  /** Adds an animation: a callback for every frame that receives at most 100 ms. */
  animate(call: Step, owner?: unknown, kind: AnimationKind = 'tween'): void {
    this.#animations[kind].add(call, owner);
  }

  stopAnimating(call: Step, owner?: unknown, kind: AnimationKind = 'tween'): void {
    this.#animations[kind].remove(call, owner);
  }

  /** Calls a function once, just before the next layout and drawing. */
  beforeDraw(call: () => void, owner?: unknown): void {
    this.#beforeDraw.add(call, owner);
  }

  onLayout(call: () => void): void {
    this.#layout.add(call);
  }

  onDraw(call: () => void): void {
    this.#draw.add(call);
  }

  /** Starts running frames in step with the page. */
  start(): void {
    const frame = () => {
      host.nextFrame(frame);
      this.#frame();
    };
    host.nextFrame(frame);
  }

  #frame(): void {
    const now = this.now;
    const passed = Number.isNaN(this.#lastFrameAt) ? 0 : now - this.#lastFrameAt;
    this.#lastFrameAt = now;
    if (passed > 0) this.frameRate += (1000 / passed - this.frameRate) * 0.05;
    this.#run(passed);
  }

  #run(passed: number): void {
    const step = Math.min(passed, LONGEST_STEP_MS);
    this.#ticks.run(passed);
    this.#animations.tween.run(step);
    this.#animations.clip.run(step);
    this.#animations.delay.run(step);
    this.#beforeDraw.runOnce();
    this.#layout.run(0);
    this.#draw.run(0);
  }

  /** Runs one frame after moving the time forward. For tests and tools. */
  advance(ms: number): void {
    this.#advancedMs += ms;
    this.#run(ms);
  }
}

export const clock = new Clock();

/** Calls a function after some milliseconds of animation time. Returns a function that cancels the call. */
export function delay(ms: number, call: () => void, owner?: unknown): () => void {
  let left = ms;
  const cancel = () => clock.stopAnimating(step, undefined, 'delay');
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
