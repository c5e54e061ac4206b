import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ItemConfig } from '../../ui';
import type { Levels } from '../levels';

/** Optimistic levels: requested, but not yet confirmed. They are shown at once, until a reply differs. */
export class LevelsAhead {
  /** Expected level after each pending request. */
  #awaited: number[] = [];
  /** Items left after the pending requests. */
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

  /** Compares the general's new level with the expected one. If they differ, drops all expected levels. */
  follow(): void {
    if (this.#real === this.#known) return;
    this.#known = this.#real;
    if (this.#awaited.shift() !== this.#known) this.forget();
  }

  forget(): void {
    this.#awaited = [];
  }
}
