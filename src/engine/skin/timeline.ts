import { clock } from '../clock';
import { Dispatcher } from '../dispatcher';
import { UIEvent } from '../events';
import { EASES } from '../tween';
import type { TimelineStep } from './types';

/** Animates the parts of a component, as declared in its skin. */
export class Timeline extends Dispatcher {
  readonly duration: number;
  #time = 0;
  #startValues = new Map<TimelineStep, Record<string, number>>();
  #playing = false;

  constructor(
    private readonly component: Record<string, any>,
    readonly steps: readonly TimelineStep[],
  ) {
    super();
    this.duration = Math.max(0, ...steps.map(step => step.at + step.ms));
  }

  /** The parts that the timeline animates. */
  get targets(): any[] {
    return [...new Set(this.steps.map(step => this.component[step.part]))].filter(Boolean);
  }

  /** Plays from a time in milliseconds, or continues where it stopped. */
  play(from?: number): void {
    if (from !== undefined) {
      this.#time = from;
      this.#startValues.clear();
    }
    if (this.#playing) return;
    this.#playing = true;
    clock.animate(this.#advance, this);
  }

  pause(): void {
    this.#playing = false;
    clock.stopAnimating(this.#advance, this);
  }

  stop(): void {
    this.pause();
    this.#time = 0;
    this.#startValues.clear();
  }

  #advance(ms: number): void {
    this.#time += ms;
    for (const step of this.steps) if (this.#time >= step.at) this.#moveStep(step);
    if (this.#time < this.duration) return;
    this.stop();
    this.emit(UIEvent.COMPLETE);
  }

  #moveStep(step: TimelineStep): void {
    const target = this.component[step.part];
    if (!target) return;
    let from = this.#startValues.get(step);
    if (!from) {
      from = Object.fromEntries(Object.keys(step.to).map(key => [key, target[key]]));
      this.#startValues.set(step, from);
    }
    const progress = step.ms ? Math.min(1, (this.#time - step.at) / step.ms) : 1;
    const eased = EASES[step.ease ?? 'linear'](progress);
    for (const key in step.to) target[key] = from[key]! + (step.to[key]! - from[key]!) * eased;
  }
}
