import { Scope } from '../core/scope';
import { ItemRenderer, UIEvent } from '../engine';

/**
 * A row of a list that holds more than texts and pictures: what it binds to its scope while drawing a record ends with that
 * record, and with the row's time on the stage.
 */
export abstract class Row<T = any> extends ItemRenderer<T> {
  readonly scope = new Scope();
  #drawn = false;

  constructor() {
    super();
    this.wire(UIEvent.ADDED, this.#redraw, this);
    this.wire(UIEvent.REMOVED, this.#clear, this);
  }

  /** Draws everything that the row owns: it still shows the record before this one. */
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

/** Compares by the first key in which two records differ; lower numbers come first. */
export const by =
  <T>(...keys: ((record: T) => number)[]) =>
  (a: T, b: T): number => {
    for (const key of keys) {
      const difference = key(a) - key(b);
      if (difference) return difference;
    }
    return 0;
  };
