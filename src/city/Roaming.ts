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

/** Moves all that roams the city in one go: a tween for each would cost more than drawing it. */
export class Roaming {
  #walkers: { target: Display; way: Way }[] = [];
  #time = 0;

  start(): void {
    this.#time = 0;
    clock.animate(this.#advance, this);
  }

  stop(): void {
    this.#walkers = [];
    clock.still(this.#advance, this);
  }

  add(target: Display, way: Way): void {
    Object.assign(target, way.from);
    this.#walkers.push({ target, way });
  }

  #advance(passed: number): void {
    this.#time += passed;
    for (const { target, way } of this.#walkers) {
      const { from, to, ms, wait = 0, fades } = way;
      const gone = Math.max(0, (this.#time % (wait + ms)) - wait);
      const share = gone / ms;
      if (from.x !== to.x) target.x = from.x + (to.x - from.x) * share;
      if (from.y !== to.y) target.y = from.y + (to.y - from.y) * share;
      if (fades) target.alpha = Math.min(1, gone / FADE_MS, (ms - gone) / FADE_MS);
    }
  }
}
