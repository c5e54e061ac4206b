import { clock } from '../engine';
import { App } from './App';
import { loginScope } from './scope';

type Unit = 's' | 'ms';

/** By the device's clock and by the game's. A page in the background reads its messages late: the time runs since they came. */
function arrival(): { date: number; time: number } {
  const { waited } = App.MsgCenter;
  return { date: Date.now() - waited, time: clock.now - waited };
}

/** A time left as the server sent it, with the moment at which it came. */
export class Countdown {
  #value: number;
  #came = arrival();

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
    this.#came = arrival();
  }

  /**
   * What is left by now, in the unit received; never below 0. The device's clock goes on while the page sleeps; where it is
   * set back, the game's own goes on.
   */
  left(): number {
    return Math.max(0, this.#rest);
  }

  /** Whether there was a time, and it has run out: a server sends 0 for none. */
  get hasRunOut(): boolean {
    return this.#value !== 0 && !this.left();
  }

  /** For how long it has been over. */
  late(): number {
    return Math.max(0, -this.#rest);
  }

  get #rest(): number {
    return this.#value - this.passed;
  }

  /** What has gone by since it came, in the unit received. */
  get passed(): number {
    const ms = Math.max(Date.now() - this.#came.date, Math.floor(clock.now - this.#came.time));
    return this.unit === 's' ? Math.floor(ms / 1000) : ms;
  }

  get leftMs(): number {
    return this.left() * (this.unit === 's' ? 1000 : 1);
  }
}

/** The server is not asked more often, whatever times it sends. */
const PAUSE_MS = 1000;

/** A time at whose end the server is asked what comes next; that waits no longer than the login lasts. */
export class Deadline extends Countdown {
  #asked = -PAUSE_MS;

  constructor(
    unit: Unit,
    private readonly ask: () => unknown,
    private readonly atZero = false,
  ) {
    super(unit);
  }

  override set(value: number): void {
    super.set(value);
    App.TimerManager.remove(this.#end, this);
    const rest = this.#asked + PAUSE_MS - clock.now;
    if (this.leftMs || this.atZero) loginScope.after(Math.max(this.leftMs, rest, 0), this.#end, this);
  }

  #end(): void {
    this.#asked = clock.now;
    this.ask();
  }
}
