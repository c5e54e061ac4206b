type Unit = 's' | 'ms';

/** A time left as the server sent it, with the moment at which it came. */
export class Countdown {
  #value: number;
  #at: number;

  constructor(
    readonly unit: Unit = 's',
    value = 0,
  ) {
    this.#value = value;
    this.#at = Date.now();
  }

  /** What was received last. */
  get value(): number {
    return this.#value;
  }

  set(value: number): void {
    this.#value = value;
    this.#at = Date.now();
  }

  /** What is left by now, in the unit received; never below 0. */
  left(): number {
    const passed = Date.now() - this.#at;
    return Math.max(0, this.#value - (this.unit === 's' ? Math.floor(passed / 1000) : passed));
  }

  get leftMs(): number {
    return this.left() * (this.unit === 's' ? 1000 : 1);
  }
}
