import { clock, resources } from '../../engine';

/** A figure that was just put away often comes back: in the next fight, or when a screen opens again. */
const IDLE_MS = 180_000;

const sheetOf = (file: string): string => file.replace(/_(png|json)$/, '');

/** Who uses which sheets of figures: the largest pictures there are. */
class FigureSheets {
  readonly #uses = new Map<string, { count: number; since: number }>();

  hold(name: string): void {
    const use = this.#uses.get(name) ?? { count: 0, since: 0 };
    this.#uses.set(name, use);
    use.count++;
  }

  letGo(name: string): void {
    const use = this.#uses.get(name);
    if (!use) return;
    use.count--;
    use.since = clock.now;
  }

  /** Whether a figure needs a file now. */
  isHeld(file: string): boolean {
    return (this.#uses.get(sheetOf(file))?.count ?? 0) > 0;
  }

  /** A figure that marches shows nothing of the sheet with its blows, and needs it all the same. */
  owns(file: string): boolean {
    return this.#uses.has(sheetOf(file));
  }

  /** Frees those that nobody has used for a while. */
  sweep(): void {
    for (const [name, { count, since }] of this.#uses) {
      if (count > 0 || clock.now - since < IDLE_MS) continue;
      this.#uses.delete(name);
      for (const ending of ['_png', '_json']) resources.release(name + ending);
    }
  }
}

export const figureSheets = new FigureSheets();
