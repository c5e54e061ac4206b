import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ItemConfig } from '../../ui';
import type { Levels } from '../levels';

/** Levels that were requested, but not yet confirmed. Screens show them at once, and drop them if a reply differs. */
export class PendingLevels {
  /** Expected level after each pending request. */
  #expected: number[] = [];
  /** Items left after the pending requests. */
  #itemsLeft = new Map<number, number>();
  #lastLevel: number;

  constructor(readonly id: number) {
    this.#lastLevel = this.#currentLevel;
  }

  get #currentLevel(): number {
    return App.UserData.hero.get(this.id)?.lv ?? 0;
  }

  get isPending(): boolean {
    return this.#expected.length > 0;
  }

  get level(): number {
    return this.#expected.at(-1) ?? this.#currentLevel;
  }

  /** Returns how many of an item the player will own after the pending requests. */
  readonly held = (item: number | string): number =>
    (this.isPending ? this.#itemsLeft.get(Number(item)) : undefined) ?? ItemConfig.getItemCount(item);

  readonly affords = (cost: readonly KV[]): boolean => cost.every(({ k, v }) => this.held(k) >= v);

  add({ count, cost }: Levels): void {
    this.#itemsLeft = new Map(cost.map(({ k, v }) => [k, this.held(k) - v]));
    this.#expected.push(this.level + count);
  }

  /** Compares the general's new level with the expected one. If they differ, drops all expected levels. */
  confirm(): void {
    if (this.#currentLevel === this.#lastLevel) return;
    this.#lastLevel = this.#currentLevel;
    if (this.#expected.shift() !== this.#lastLevel) this.clear();
  }

  clear(): void {
    this.#expected = [];
  }
}
