import { Scope } from '../../core/scope';
import { delay, type Tween } from '../../engine';
import { BattleConfig } from '../BattleConfig';

/** No step takes longer: what has not come back by then (a picture that never loads) is left behind. */
const LONGEST_MS = 8000;

/**
 * One replay, from its first step to its end. Whoever waits through it never comes back once it is over: nothing of a
 * fight that was left can wake in the next.
 */
export class Run {
  readonly scope = new Scope();
  #over = false;

  get over(): boolean {
    return this.#over;
  }

  end(): void {
    this.#over = true;
    this.scope.clear();
  }

  /** Goes on with what a promise brings, or without it after a while. */
  until<T>(promise: Promise<T> | T | undefined, ms = LONGEST_MS): Promise<T | undefined> {
    return new Promise((resolve, reject) => {
      const forget = this.after(ms, () => {
        console.warn('战报步骤超时');
        resolve(undefined);
      });
      const settle = (go: () => void) => {
        forget();
        if (!this.#over) go();
      };
      Promise.resolve(promise).then(
        value => settle(() => resolve(value)),
        error => settle(() => reject(error)),
      );
    });
  }

  /** Calls a little later, in the battle's own time. Answers how to cancel it. */
  after(ms: number, call: () => void): () => void {
    const cancel = delay(ms, () => {
      forget();
      call();
    });
    const forget = this.scope.add(cancel);
    return () => {
      forget();
      cancel();
    };
  }

  wait(ms: number): Promise<void> {
    return new Promise(resolve => {
      this.after(ms, resolve);
    });
  }

  /** A pause between two deeds: the faster the fight is played, the shorter. */
  pause(ms: number): Promise<void> {
    return this.wait(ms / BattleConfig.NOW_SPEED);
  }

  /** Moves something; the promise settles when it has arrived. */
  move(target: object, values: Record<string, number>, ms: number): Promise<void> {
    return new Promise(resolve => {
      this.tween(target).to(values, ms).call(resolve);
    });
  }

  tween(target: object): Tween {
    return this.scope.tween(target);
  }
}
