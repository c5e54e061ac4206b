import { clock, resources } from '../../engine';

/** How long unused figures stay in memory. They are often needed again, in the next fight or when a screen reopens. */
const KEEP_UNUSED_MS = 180_000;

const sheetOf = (file: string): string => file.replace(/_(png|json)$/, '');

/** Counts the users of each figure's sheets, which are the largest pictures of the game. */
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

  /** Whether a figure is using a file. */
  isHeld(file: string): boolean {
    return (this.#uses.get(sheetOf(file))?.count ?? 0) > 0;
  }

  /** Whether a file belongs to a figure. Only `sweep` frees these: a figure may need a sheet that it isn't showing. */
  owns(file: string): boolean {
    return this.#uses.has(sheetOf(file));
  }

  /** Releases sheets that have been unused for a while. */
  sweep(): void {
    for (const [name, { count, since }] of this.#uses) {
      if (count > 0 || clock.now - since < KEEP_UNUSED_MS) continue;
      this.#uses.delete(name);
      for (const ending of ['_png', '_json']) resources.release(name + ending);
    }
  }
}

export const figureSheets = new FigureSheets();
