import { clock, type Display } from '../engine';

interface Point {
  x: number;
  y: number;
}

/** A straight path that is repeated forever. */
export interface Path {
  from: Point;
  to: Point;
  ms: number;
  /** Pause before each start, in ms. */
  wait?: number;
  /** Whether the figure fades in and out, because its jump back would be visible. */
  fades?: boolean;
}

const FADE_MS = 500;

interface Walker {
  target: Display;
  path: Path;
  /** Time since the start of the path, in ms; negative during the pause. */
  time: number;
}

/** Moves all figures and clouds of the city in one callback, because a tween for each one would take more time. */
export class Roaming {
  #walkers: Walker[] = [];

  start(): void {
    clock.animate(this.#advance, this);
  }

  stop(): void {
    this.#walkers = [];
    clock.stopAnimating(this.#advance, this);
  }

  add(target: Display, path: Path): void {
    Object.assign(target, path.from);
    this.#walkers.push({ target, path, time: -(path.wait ?? 0) });
  }

  #advance(passed: number): void {
    for (const walker of this.#walkers) {
      const { target, path } = walker;
      const { from, to, ms, wait = 0, fades } = path;
      walker.time += passed;
      if (walker.time >= ms) walker.time -= ms + wait;
      const elapsed = Math.max(0, walker.time);
      const share = elapsed / ms;
      if (from.x !== to.x) target.x = from.x + (to.x - from.x) * share;
      if (from.y !== to.y) target.y = from.y + (to.y - from.y) * share;
      if (fades) target.alpha = Math.min(1, elapsed / FADE_MS, (ms - elapsed) / FADE_MS);
    }
  }
}
