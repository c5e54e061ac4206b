import { clock } from './clock';

export type Ease = 'linear' | 'sineInOut';
type Values = Record<string, number>;

export const EASES: Record<Ease, (t: number) => number> = {
  linear: t => t,
  sineInOut: t => (1 - Math.cos(Math.PI * t)) / 2,
};

/** Setters for the most frequent properties: browsers are several times slower with a variable name. */
const SETTERS: Record<string, (target: { x: number; y: number }, value: number) => void> = {
  x: (target, value) => {
    target.x = value;
  },
  y: (target, value) => {
    target.y = value;
  },
};

type Step =
  | { kind: 'to'; ms: number; to: Values; ease: Ease; from?: Values }
  | { kind: 'wait'; ms: number }
  | { kind: 'set'; ms: 0; values: Record<string, unknown> }
  | { kind: 'call'; ms: 0; call: (...args: any[]) => void; owner: unknown; args: unknown[] };

export interface TweenOptions {
  loop?: boolean;
  paused?: boolean;
  /** Called whenever a movement has changed the target. */
  onStep?: () => void;
}

const running = new WeakMap<object, Set<Tween>>();

/** A chain of movements, waits and calls on one target. */
export class Tween {
  #steps: Step[] = [];
  #index = 0;
  #time = 0;
  /** Time left over after a movement without duration, added to the next tick. */
  #carriedMs = 0;
  #stopped = false;
  #paused: boolean;
  #doneCallbacks: (() => void)[] = [];

  constructor(
    readonly target: any,
    private readonly options: TweenOptions = {},
  ) {
    this.#paused = options.paused ?? false;
    if (!running.has(target)) running.set(target, new Set());
    running.get(target)!.add(this);
    if (!this.#paused) clock.animate(this.advance, this);
  }

  /** Moves numbers to new values. They start from the values at the time when this step begins. */
  to(values: Values, ms = 0, ease: Ease = 'linear'): this {
    this.#steps.push({ kind: 'to', ms, to: values, ease });
    return this;
  }

  wait(ms: number): this {
    this.#steps.push({ kind: 'wait', ms });
    return this;
  }

  set(values: Record<string, unknown>): this {
    this.#steps.push({ kind: 'set', ms: 0, values });
    return this;
  }

  call(call: (...args: any[]) => void, owner?: unknown, ...args: unknown[]): this {
    this.#steps.push({ kind: 'call', ms: 0, call, owner, args });
    return this;
  }

  /** Resolves when the chain has ended or was stopped. */
  done(): Promise<void> {
    if (this.#stopped) return Promise.resolve();
    return new Promise(resolve => this.#doneCallbacks.push(resolve));
  }

  play(): this {
    if (!this.#stopped) {
      this.#paused = false;
      clock.animate(this.advance, this);
    }
    return this;
  }

  pause(): this {
    this.#paused = true;
    clock.stopAnimating(this.advance, this);
    return this;
  }

  get duration(): number {
    return this.#steps.reduce((sum, step) => sum + step.ms, 0);
  }

  /** Moves the chain forward by some milliseconds. Works while paused too. */
  advance(ms: number): void {
    let left = ms + this.#carriedMs;
    this.#carriedMs = 0;
    while (!this.#stopped) {
      const step = this.#steps[this.#index];
      if (!step) {
        if (!this.options.loop || !this.duration) {
          this.stop();
          return;
        }
        this.#index = 0;
        continue;
      }
      const remaining = step.ms - this.#time;
      if (left < remaining) {
        this.#time += left;
        this.#applyStep(step);
        return;
      }
      left -= remaining;
      this.#time = step.ms;
      this.#finish(step);
      // A movement without duration is visible for one frame.
      if (step.kind === 'to' && step.ms === 0) {
        this.#carriedMs = left;
        return;
      }
    }
  }

  /** Ends the chain at once, with all its remaining values and calls. */
  jump(): void {
    while (!this.#stopped && this.#index < this.#steps.length) this.#finish(this.#steps[this.#index]!);
    this.stop();
  }

  /** Stops the chain. Its remaining steps and calls don't run. */
  stop(): void {
    if (this.#stopped) return;
    this.#stopped = true;
    clock.stopAnimating(this.advance, this);
    const siblings = running.get(this.target);
    siblings?.delete(this);
    if (!siblings?.size) running.delete(this.target);
    for (const resolve of this.#doneCallbacks) resolve();
  }

  #applyStep(step: Step): void {
    if (step.kind !== 'to') return;
    step.from ??= this.#currentValues(step.to);
    const progress = step.ms ? EASES[step.ease](this.#time / step.ms) : 1;
    for (const key in step.to) {
      const value = step.from[key]! + (step.to[key]! - step.from[key]!) * progress;
      const setValue = SETTERS[key];
      if (setValue) setValue(this.target, value);
      else this.target[key] = value;
    }
    this.options.onStep?.();
  }

  #finish(step: Step): void {
    this.#time = 0;
    this.#index++;
    if (step.kind === 'to') {
      step.from = undefined;
      Object.assign(this.target, step.to);
      this.options.onStep?.();
    } else if (step.kind === 'set') Object.assign(this.target, step.values);
    else if (step.kind === 'call') step.call.apply(step.owner, step.args);
  }

  #currentValues(to: Values): Values {
    const from: Values = {};
    for (const key in to) from[key] = Number(this.target[key]);
    return from;
  }
}

/** Starts a chain on a target. Other chains of the target continue. */
export const tween = (target: object, options?: TweenOptions): Tween => new Tween(target, options);

/** Stops all chains of a target at their current values. */
export function stopTweens(target: object | undefined): void {
  for (const chain of [...((target && running.get(target)) ?? [])]) chain.stop();
}

export const isTweening = (target: object): boolean => running.has(target);
