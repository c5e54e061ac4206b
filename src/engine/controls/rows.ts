import { Dispatcher } from '../dispatcher';
import { UIEvent } from '../events';

export interface RowsChange {
  /** `reset`: all rows are new; `refresh`: the same records are redrawn; `replace`: only that at `index` changed. */
  kind: 'reset' | 'refresh' | 'replace';
  index: number;
}

/** The records of a list. */
export class Rows<T = any> extends Dispatcher {
  #source: T[];

  constructor(source: T[] = []) {
    super();
    this.#source = source;
  }

  get source(): T[] {
    return this.#source;
  }
  set source(value: T[]) {
    this.#source = value ?? [];
    this.#changed('reset');
  }

  get length(): number {
    return this.#source.length;
  }

  getItemAt(index: number): T | undefined {
    return this.#source[index];
  }

  getItemIndex(item: T): number {
    return this.#source.indexOf(item);
  }

  replaceItemAt(item: T, index: number): void {
    if (!(index in this.#source)) return;
    this.#source[index] = item;
    this.#changed('replace', index);
  }

  /** Redraws a record that has changed inside. */
  itemUpdated(item: T): void {
    const index = this.getItemIndex(item);
    if (index >= 0) this.#changed('replace', index);
  }

  /** Shows the records of an array. Later changes to this list don't change the array. */
  replaceAll(items: readonly T[]): void {
    this.source = [...items];
  }

  removeAll(): void {
    this.replaceAll([]);
  }

  refresh(): void {
    this.#changed('refresh');
  }

  #changed(kind: RowsChange['kind'], index = 0): void {
    this.emit(UIEvent.CHANGE, { kind, index } satisfies RowsChange);
  }
}
