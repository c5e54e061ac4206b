import { App } from '../../core/App';
import type { ChoiceData, Picks } from '../../ui';
import { ITEM_WINDOW, ItemMode } from '../items/window';
import { MeltView } from './MeltView';

/** A single piece or a stack of equal pieces. */
export interface StackChoice extends ChoiceData {
  id: number;
}

/** Melts stacks of gear. For each selected stack the player chooses an amount. */
export abstract class StackMeltView<R extends StackChoice = StackChoice> extends MeltView<R> {
  readonly #amounts = new Map<number, number>();

  override open(...args: any[]): void {
    this.#amounts.clear();
    super.open(...args);
  }

  /** Returns the selected amount of a stack, for rows that are created again. */
  protected amountOf(id: number, owned: number): number {
    return Math.min(owned, this.#amounts.get(id) ?? 0);
  }

  /** Asks for the amount before a stack is selected, except beyond the limit, where `Picks` undoes the selection. */
  protected override refuses(stack: R): boolean {
    if (!stack.allCount || stack.selCount || this.chosen.length > this.rules.maxCount()) return false;
    const pick = (amount: number) => this.#select(stack.id, amount);
    App.ViewMgr.open(ITEM_WINDOW, ItemMode.CHOOSE_AMOUNT, stack.itemData, stack.allCount, pick);
    return true;
  }

  #select(id: number, amount: number): void {
    const stack = this.#stacks.find(other => other.id === id);
    if (!stack || amount <= 0) return;
    this.#amounts.set(id, amount);
    stack.selCount = this.amountOf(id, stack.allCount ?? 0);
    this.add(stack);
    this.list.itemList.rows.refresh();
  }

  get #stacks(): R[] {
    return this.list.itemList.rows.source;
  }

  protected override picked(picks: Picks<R>): void {
    super.picked(picks);
    const deselected = this.#stacks.filter(stack => stack.selCount && !picks.entries.includes(stack));
    for (const stack of deselected) {
      stack.selCount = 0;
      this.#amounts.delete(stack.id);
    }
    if (deselected.length) this.list.itemList.rows.refresh();
  }
}
