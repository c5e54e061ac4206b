import { Rectangle } from 'pixi.js';

/** Pictures may stand on a shelf that is higher than they are by this much. */
const LOOSE = 1.4;

interface Shelf {
  y: number;
  height: number;
  free: { x: number; width: number }[];
}

/** Finds room for many small pictures on a square one; the place of one that has gone is given to the next. */
export class Shelves {
  living = 0;
  #shelves: Shelf[] = [];
  #bottom = 0;

  constructor(private readonly size: number) {}

  take(width: number, height: number): Rectangle | undefined {
    for (const shelf of this.#shelves) {
      if (shelf.height < height || shelf.height > height * LOOSE) continue;
      const gap = shelf.free.find(free => free.width >= width);
      if (gap) return this.#occupy(shelf, gap, width, height);
    }
    if (this.#bottom + height > this.size) return undefined;
    const gap = { x: 0, width: this.size };
    const shelf = { y: this.#bottom, height, free: [gap] };
    this.#bottom += height;
    this.#shelves.push(shelf);
    return this.#occupy(shelf, gap, width, height);
  }

  #occupy(shelf: Shelf, gap: Shelf['free'][number], width: number, height: number): Rectangle {
    const slot = new Rectangle(gap.x, shelf.y, width, height);
    gap.x += width;
    gap.width -= width;
    this.living++;
    return slot;
  }

  give({ x, y, width }: Rectangle): void {
    if (--this.living === 0) {
      this.#shelves = [];
      this.#bottom = 0;
      return;
    }
    const shelf = this.#shelves.find(other => other.y === y)!;
    shelf.free.push({ x, width });
    shelf.free.sort((a, b) => a.x - b.x);
    shelf.free = shelf.free.filter((gap, index, all) => {
      const next = all[index + 1];
      if (!next || gap.x + gap.width < next.x) return gap.width > 0;
      next.width += next.x - gap.x;
      next.x = gap.x;
      return false;
    });
  }
}
