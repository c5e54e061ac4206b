import { Scope } from '../core/scope';
import { ItemRenderer, UIEvent } from '../engine';

/**
 * A list row with bindings. Everything bound to its scope while drawing a record ends with the next record, or when the
 * row leaves the stage.
 */
export abstract class Row<T = any> extends ItemRenderer<T> {
  readonly scope = new Scope();
  #drawn = false;

  constructor() {
    super();
    this.onPermanent(UIEvent.ADDED, this.#redraw, this);
    this.onPermanent(UIEvent.REMOVED, this.#clear, this);
  }

  /** Draws all parts of the row, because they may still show the previous record. */
  protected abstract draw(data: T): void;

  protected override dataChanged(): void {
    this.#clear();
    if (this.data === undefined || this.data === null) return;
    this.#drawn = true;
    this.draw(this.data);
  }

  #redraw(): void {
    if (!this.#drawn) this.dataChanged();
  }

  #clear(): void {
    this.#drawn = false;
    this.scope.clear();
  }
}

/** Returns a function that compares two records by several keys. Lower values come first. */
export const by =
  <T>(...keys: ((record: T) => number)[]) =>
  (a: T, b: T): number => {
    for (const key of keys) {
      const difference = key(a) - key(b);
      if (difference) return difference;
    }
    return 0;
  };
