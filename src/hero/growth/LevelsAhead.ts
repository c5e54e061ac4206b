import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ItemConfig } from '../../ui';
import type { Levels } from '../levels';

/**
 * Levels that were asked for and are not confirmed yet. They count at once, so that the number keeps up with the finger, and
 * no longer as soon as an answer says otherwise.
 */
export class LevelsAhead {
  /** The level after each request that is on its way. */
  #awaited: number[] = [];
  /** What those requests leave of the player's means. */
  #left = new Map<number, number>();
  #known: number;

  constructor(readonly id: number) {
    this.#known = this.#real;
  }

  get #real(): number {
    return App.UserData.hero.get(this.id)?.lv ?? 0;
  }

  get waiting(): boolean {
    return this.#awaited.length > 0;
  }

  get level(): number {
    return this.#awaited.at(-1) ?? this.#real;
  }

  readonly held = (item: number | string): number =>
    (this.waiting ? this.#left.get(Number(item)) : undefined) ?? ItemConfig.getItemCount(item);

  readonly affords = (cost: readonly KV[]): boolean => cost.every(({ k, v }) => this.held(k) >= v);

  ask({ count, cost }: Levels): void {
    this.#left = new Map(cost.map(({ k, v }) => [k, this.held(k) - v]));
    this.#awaited.push(this.level + count);
  }

  /** Somebody has grown: if it was he, an answer has come, and as a rule the one that was counted on. */
  follow(): void {
    if (this.#real === this.#known) return;
    this.#known = this.#real;
    if (this.#awaited.shift() !== this.#known) this.forget();
  }

  forget(): void {
    this.#awaited = [];
  }
}
