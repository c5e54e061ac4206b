import { GameUtils } from '../../core/GameUtils';
import { loginScope, Scope } from '../../core/scope';
import { clock } from '../../engine';

interface Patience {
  /** Whether the player may be interrupted; without it, while he stands in the city and nothing is open. */
  free?: () => boolean;
  /** So many milliseconds without a break, */
  hold?: number;
  /** looked at every so many. */
  every?: number;
}

/**
 * A popup that does not break into what the player does. One thing waits at a time: a newer one takes its place. What
 * still waits when the connection goes is forgotten.
 */
export class Waiting<T> {
  #scope = new Scope();
  #since?: number;

  constructor(
    private readonly show: (what: T) => void,
    private readonly patience: Patience = {},
  ) {}

  wait(what: T): void {
    const { free = () => GameUtils.isInCity(), hold = 300, every = 100 } = this.patience;
    this.drop();
    this.#scope = loginScope.part();
    this.#scope.every(
      every,
      () => {
        this.#since = free() ? (this.#since ?? clock.now) : undefined;
        if (this.#since === undefined || clock.now - this.#since < hold) return;
        this.drop();
        this.show(what);
      },
      this,
    );
  }

  drop(): void {
    this.#scope.clear();
    this.#since = undefined;
  }
}
