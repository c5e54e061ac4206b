import { clock, type Display } from '../engine';

interface Point {
  x: number;
  y: number;
}

/** A straight way, gone again and again. */
export interface Way {
  from: Point;
  to: Point;
  ms: number;
  /** Rest before each start. */
  wait?: number;
  /** Comes and goes softly, where a jump back would be seen. */
  fades?: boolean;
}

const FADE_MS = 500;

interface Walker {
  target: Display;
  way: Way;
  /** Since it set out; below 0 it still rests. */
  time: number;
}

/** Moves all that roams the city in one go: a tween for each would cost more than drawing it. */
export class Roaming {
  #walkers: Walker[] = [];

  start(): void {
    clock.animate(this.#advance, this);
  }

  stop(): void {
    this.#walkers = [];
    clock.still(this.#advance, this);
  }

  add(target: Display, way: Way): void {
    Object.assign(target, way.from);
    this.#walkers.push({ target, way, time: -(way.wait ?? 0) });
  }

  #advance(passed: number): void {
    for (const walker of this.#walkers) {
      const { target, way } = walker;
      const { from, to, ms, wait = 0, fades } = way;
      walker.time += passed;
      if (walker.time >= ms) walker.time -= ms + wait;
      const gone = Math.max(0, walker.time);
      const share = gone / ms;
      if (from.x !== to.x) target.x = from.x + (to.x - from.x) * share;
      if (from.y !== to.y) target.y = from.y + (to.y - from.y) * share;
      if (fades) target.alpha = Math.min(1, gone / FADE_MS, (ms - gone) / FADE_MS);
    }
  }
}
