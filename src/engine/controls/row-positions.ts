import type { Display } from '../display/display';
import { ALIGN_SHARE, type LinearLayout, type Size, TileLayout } from '../display/layouts';

/** Calculates the positions of a virtual list's rows, even if they don't exist. Unmeasured rows count as typical. */
export class RowPositions {
  /** Width that tiles can fill; NaN sets no limit. */
  width = NaN;

  #typicalSize: Size | null = null;
  #formerTypicalLength = NaN;
  /** Lengths of the measured rows. */
  #lengths = new Map<number, number>();
  /** Whether any measured row differs from the typical length. */
  #hasDifferentLengths = false;
  /** Start positions of all rows if their lengths differ; rebuilt after a change. */
  #starts: Float64Array | null = null;
  #first = 0;
  #last = -1;

  constructor(
    readonly layout: LinearLayout | TileLayout,
    private count: number,
  ) {}

  get #vertical(): boolean {
    return this.layout instanceof TileLayout || this.layout.vertical;
  }

  /** Size of the first row, assumed for all unmeasured rows. */
  get typicalSize(): Size | null {
    return this.#typicalSize;
  }
  set typicalSize(size: Size) {
    this.#typicalSize = size;
    // If the first row is as long as before, the others probably are too. Forgetting their lengths would move the list.
    if (this.#typicalLength === this.#formerTypicalLength) return;
    this.#lengths.clear();
    this.#hasDifferentLengths = false;
  }

  /** Called when all rows are redrawn. They may show other records, and have other lengths. */
  change(count: number): void {
    this.count = count;
    this.#starts = null;
    if (!this.#typicalSize) return;
    this.#formerTypicalLength = this.#typicalLength;
    this.#typicalSize = null;
  }

  get #typicalLength(): number {
    return (this.#vertical ? this.typicalSize?.height : this.typicalSize?.width) ?? 0;
  }

  get #paddingBefore(): number {
    return this.#vertical ? this.layout.paddingTop : this.layout.paddingLeft;
  }

  #grid(layout: TileLayout): { cell: Size; columns: number } {
    const cell = {
      width: layout.columnWidth || this.typicalSize?.width || 0,
      height: layout.rowHeight || this.typicalSize?.height || 0,
    };
    const isUnlimited = Number.isNaN(this.width) && layout.requestedColumnCount <= 0;
    return { cell, columns: isUnlimited ? Math.max(1, this.count) : layout.columnCount(cell.width, this.width) };
  }

  #start(index: number): number {
    if (!this.#hasDifferentLengths) return this.#paddingBefore + index * (this.#typicalLength + this.layout.gap);
    if (!this.#starts) {
      this.#starts = new Float64Array(this.count + 1);
      let at = this.#paddingBefore;
      for (let i = 0; i < this.count; i++) {
        this.#starts[i] = at;
        at += (this.#lengths.get(i) ?? this.#typicalLength) + this.layout.gap;
      }
      this.#starts[this.count] = at;
    }
    return this.#starts[index]!;
  }

  /** Called when gaps or paddings may have changed. */
  respace(): void {
    this.#starts = null;
  }

  get extent(): Size {
    const { layout, count } = this;
    if (layout instanceof TileLayout) {
      const { cell, columns } = this.#grid(layout);
      return layout.extent(count, columns, cell);
    }
    const length = count ? this.#start(count) - layout.gap : this.#paddingBefore;
    return this.#vertical
      ? {
          width: (this.typicalSize?.width ?? 0) + layout.paddingLeft + layout.paddingRight,
          height: length + layout.paddingBottom,
        }
      : {
          width: length + layout.paddingRight,
          height: (this.typicalSize?.height ?? 0) + layout.paddingTop + layout.paddingBottom,
        };
  }

  /** Returns the rows within a visible area of the content. */
  range(x: number, y: number, width: number, height: number): { first: number; last: number } {
    const [from, to] = this.#vertical ? [y, y + height] : [x, x + width];
    this.#first = this.#rowAt(from);
    this.#last = Math.min(this.count - 1, this.#rowAt(to, true));
    return { first: this.#first, last: this.#last };
  }

  /** Whether the rows last returned by `range` still fill the visible area. */
  covers(x: number, y: number, width: number, height: number): boolean {
    const [from, to] = this.#vertical ? [y, y + height] : [x, x + width];
    return this.#rowAt(from) >= this.#first && Math.min(this.count - 1, this.#rowAt(to, true)) <= this.#last;
  }

  #rowAt(at: number, lastInLine = false): number {
    const { layout } = this;
    if (layout instanceof TileLayout) {
      const { cell, columns } = this.#grid(layout);
      const line = Math.max(0, Math.floor((at - layout.paddingTop) / Math.max(1, cell.height + layout.verticalGap)));
      return line * columns + (lastInLine ? columns - 1 : 0);
    }
    if (!this.#hasDifferentLengths) {
      return Math.max(0, Math.floor((at - this.#paddingBefore) / Math.max(1, this.#typicalLength + layout.gap)));
    }
    let low = 0;
    let high = this.count;
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.#start(middle + 1) <= at) low = middle + 1;
      else high = middle;
    }
    return low;
  }

  /** Places a measured row. Returns whether its length differs from the one expected. */
  place(row: Display, index: number, width: number, height: number): boolean {
    const { layout } = this;
    if (layout instanceof TileLayout) {
      const { cell, columns } = this.#grid(layout);
      layout.placeCell(row, index, columns, cell, width);
      return false;
    }
    const align = this.#vertical ? layout.horizontalAlign : layout.verticalAlign;
    const percentWidth = this.#vertical && (align === 'justify' ? 100 : row.percentWidth);
    const percentHeight = !this.#vertical && (align === 'justify' ? 100 : row.percentHeight);
    const innerWidth = width - layout.paddingLeft - layout.paddingRight;
    const innerHeight = height - layout.paddingTop - layout.paddingBottom;
    row.setSize(
      percentWidth ? (innerWidth * percentWidth) / 100 / (row.scaleX || 1) : row.preferredWidth(),
      percentHeight ? (innerHeight * percentHeight) / 100 / (row.scaleY || 1) : row.preferredHeight(),
    );
    const freeSpace = this.#vertical ? innerWidth - row.layoutWidth : innerHeight - row.layoutHeight;
    const shift = Math.max(0, freeSpace) * ALIGN_SHARE[align];
    const start = this.#start(index);
    if (this.#vertical) row.setCorner(layout.paddingLeft + shift, start);
    else row.setCorner(start, layout.paddingTop + shift);
    return this.#updateLength(index, this.#vertical ? row.layoutHeight : row.layoutWidth);
  }

  #updateLength(index: number, length: number): boolean {
    const expected = this.#lengths.get(index) ?? this.#typicalLength;
    this.#lengths.set(index, length);
    if (Math.abs(expected - length) < 0.01) return false;
    this.#hasDifferentLengths = true;
    this.#starts = null;
    return true;
  }
}
