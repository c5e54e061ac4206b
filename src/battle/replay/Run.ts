import { Scope } from '../../core/scope';
import { delay, type Tween } from '../../engine';
import { BattleConfig } from '../BattleConfig';

/** How long a step may take. After that the fight continues without it, for example if a picture never loads. */
const STEP_TIMEOUT_MS = 8000;

/**
 * One replay, from its first step to its end. Its promises never settle after `end`, so an abandoned fight cannot
 * interfere with the next one.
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

  /** Resolves with the result of a promise, or with undefined after `ms`. */
  until<T>(promise: Promise<T> | T | undefined, ms = STEP_TIMEOUT_MS): Promise<T | undefined> {
    return new Promise((resolve, reject) => {
      const forget = this.after(ms, () => {
        console.warn('战报步骤超时');
        resolve(undefined);
      });
      const settle = (finish: () => void) => {
        forget();
        if (!this.#over) finish();
      };
      Promise.resolve(promise).then(
        value => settle(() => resolve(value)),
        error => settle(() => reject(error)),
      );
    });
  }

  /** Calls a function after `ms`, unless the run has ended. Returns a function that cancels the call. */
  after(ms: number, call: () => void): () => void {
    const cancel = delay(ms, () => {
      forget();
      call();
    });
    const forget = this.scope.onEnd(cancel);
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

  /** Waits between two steps. The pause is shorter at higher battle speeds. */
  pause(ms: number): Promise<void> {
    return this.wait(ms / BattleConfig.NOW_SPEED);
  }

  /** Moves an object. Resolves when it has arrived. */
  move(target: object, values: Record<string, number>, ms: number): Promise<void> {
    return new Promise(resolve => {
      this.tween(target).to(values, ms).call(resolve);
    });
  }

  tween(target: object): Tween {
    return this.scope.tween(target);
  }
}
