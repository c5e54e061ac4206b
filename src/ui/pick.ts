import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import type { Scope } from '../core/scope';
import { ui } from '../core/ui';
import { type List, UIEvent } from '../engine';

/** Rules for a selection beyond the limit. `picked` is in the order of selection. */
const AT_LIMIT = {
  /** The new one is deselected. */
  refuse: (picked: number[], most: number) => picked.slice(0, most),
  /** The new one replaces the one before it. */
  newest: (picked: number[], most: number) => [...picked.slice(0, most - 1), picked.at(-1)!],
  /** The new one replaces the selected row with the highest index. */
  lowest: (picked: number[], most: number) => [
    ...picked
      .slice(0, -1)
      .sort((a, b) => a - b)
      .slice(0, most - 1),
    picked.at(-1)!,
  ],
  /** The first one is deselected. */
  oldest: (picked: number[], most: number) => picked.slice(-most),
};

interface PickRules<T> {
  most: number;
  atLimit?: keyof typeof AT_LIMIT;
  /** Toast for a selection beyond the limit; none by default. */
  limitText?: number;
  /** Whether an entry can't be selected. Shows the reason. */
  refuses?: (entry: T) => boolean;
  /** Returns what an entry gives or costs. */
  yields?: (entry: T) => readonly KV[];
  changed?: (picks: Picks<T>) => void;
}

/** Entries that the player selects in a list, up to a limit. */
export class Picks<T = any> {
  constructor(
    scope: Scope,
    private readonly list: List,
    private readonly rules: PickRules<T>,
  ) {
    list.allowMultipleSelection = true;
    list.selectedIndices = [];
    scope.listen(list, UIEvent.CHANGE, this.#onChange, this);
    rules.changed?.(this);
  }

  /** In the order of selection. */
  get entries(): T[] {
    return this.list.selectedIndices.map(index => this.list.rows.getItemAt(index));
  }

  /** Sum of what the selected entries give or cost, with each item once. */
  get yield(): KV[] {
    const { yields } = this.rules;
    return yields
      ? GameUtils.mergekvs(
          this.entries.flatMap(entry => [...yields(entry)]),
          [],
        )
      : [];
  }

  /** Selects the first matching entries up to the limit, instead of the current ones. */
  select(fits: (entry: T) => boolean = () => true): void {
    const found = this.list.rows.source.flatMap((entry, index) => (fits(entry) ? [index] : []));
    this.#set(found.slice(0, this.rules.most));
  }

  /** Adds the first matching entries up to the limit. */
  selectMore(fits: (entry: T) => boolean): void {
    const picked = this.list.selectedIndices;
    const more = this.list.rows.source.flatMap((entry, index) =>
      !picked.includes(index) && fits(entry) ? [index] : [],
    );
    this.#set([...picked, ...more].slice(0, this.rules.most));
  }

  clear(): void {
    this.#set([]);
  }

  #set(indices: number[]): void {
    this.list.selectedIndices = indices;
    this.rules.changed?.(this);
  }

  #onChange(): void {
    const { most, atLimit = 'refuse', limitText, refuses } = this.rules;
    const tapped = this.list.selectedIndices;
    const picked = refuses ? tapped.filter(index => !refuses(this.list.rows.getItemAt(index))) : tapped;
    if (picked.length < tapped.length) this.list.selectedIndices = picked;
    if (picked.length > most) {
      if (limitText !== undefined) ui.toast(App.tr(limitText, most));
      this.list.selectedIndices = AT_LIMIT[atLimit](picked, most);
    }
    this.rules.changed?.(this);
  }
}
