import { clock } from '../engine';

type Seconds = () => number;

/** The device's clock goes on while the page sleeps; the engine's cannot be set by the player. */
export const wall: Seconds = () => Math.floor(Date.now() / 1000);
export const engine: Seconds = () => Math.floor(clock.now / 1000);

/** Seconds as the server sent them, which run on from the moment at which they came. */
export class Running {
  #value: number | undefined;
  #at = 0;
  #since = 0;

  constructor(private readonly now: Seconds) {}

  /** What was received last. */
  get received(): number | undefined {
    return this.#value;
  }

  set(value: number): void {
    this.#value = value;
    this.#at = this.now();
    this.#since = clock.now;
  }

  /** Seconds since then: at least those that the game has seen go by, should the clock be set back. */
  get passed(): number {
    return Math.max(this.now() - this.#at, Math.floor((clock.now - this.#since) / 1000));
  }

  /** What is left of it; never below 0. */
  get left(): number {
    return Math.max(0, (this.#value ?? 0) - this.passed);
  }

  get grown(): number {
    return this.#value === undefined ? 0 : Math.max(0, this.#value + this.passed);
  }
}
