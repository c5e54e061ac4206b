import { clock } from '../engine';

type Unit = 's' | 'ms';

/** A time left as the server sent it, with the moment at which it came. */
export class Countdown {
  #value: number;
  #at = Date.now();
  #since = clock.now;

  constructor(
    readonly unit: Unit = 's',
    value = 0,
  ) {
    this.#value = value;
  }

  /** What was received last. */
  get value(): number {
    return this.#value;
  }

  set(value: number): void {
    this.#value = value;
    this.#at = Date.now();
    this.#since = clock.now;
  }

  /**
   * What is left by now, in the unit received; never below 0. The device's clock goes on while the page sleeps; where it is
   * set back, the game's own goes on.
   */
  left(): number {
    const passed = Math.max(Date.now() - this.#at, Math.floor(clock.now - this.#since));
    return Math.max(0, this.#value - (this.unit === 's' ? Math.floor(passed / 1000) : passed));
  }

  get leftMs(): number {
    return this.left() * (this.unit === 's' ? 1000 : 1);
  }
}
