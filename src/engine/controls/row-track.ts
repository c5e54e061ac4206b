import type { Display } from '../display/display';
import { ALIGN_SHARE, type LinearLayout, type Size, TileLayout } from '../display/layouts';

/** Where each row of a virtual list stands, without the rows having to exist. Unmeasured rows count as typical. */
export class RowTrack {
  width = NaN;

  #typical: Size | null = null;
  #formerLength = NaN;
  /** Lengths of the rows that were measured. */
  #lengths = new Map<number, number>();
  /** Whether any of them is not the typical one. */
  #uneven = false;
  /** Starts of all rows where lengths are uneven; rebuilt after a change. */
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

  /** The size of the first row, which counts for all that were never seen. */
  get typical(): Size | null {
    return this.#typical;
  }
  set typical(size: Size) {
    this.#typical = size;
    // Rows that begin as before are most likely the same ones, drawn anew: what is known of them keeps the place.
    if (this.#typicalLength === this.#formerLength) return;
    this.#lengths.clear();
    this.#uneven = false;
  }

  /** All rows are drawn anew, and may be others. */
  change(count: number): void {
    this.count = count;
    this.#starts = null;
    if (!this.#typical) return;
    this.#formerLength = this.#typicalLength;
    this.#typical = null;
  }

  get #typicalLength(): number {
    return (this.#vertical ? this.typical?.height : this.typical?.width) ?? 0;
  }

  get #before(): number {
    return this.#vertical ? this.layout.paddingTop : this.layout.paddingLeft;
  }

  #tile(layout: TileLayout): { cell: Size; columns: number } {
    const cell = {
      width: layout.columnWidth || this.typical?.width || 0,
      height: layout.rowHeight || this.typical?.height || 0,
    };
    const free = Number.isNaN(this.width) && layout.requestedColumnCount <= 0;
    return { cell, columns: free ? Math.max(1, this.count) : layout.columns(cell.width, this.width) };
  }

  #start(index: number): number {
    if (!this.#uneven) return this.#before + index * (this.#typicalLength + this.layout.gap);
    if (!this.#starts) {
      this.#starts = new Float64Array(this.count + 1);
      let at = this.#before;
      for (let i = 0; i < this.count; i++) {
        this.#starts[i] = at;
        at += (this.#lengths.get(i) ?? this.#typicalLength) + this.layout.gap;
      }
      this.#starts[this.count] = at;
    }
    return this.#starts[index]!;
  }

  /** Gaps or insets may have changed. */
  respace(): void {
    this.#starts = null;
  }

  get extent(): Size {
    const { layout, count } = this;
    if (layout instanceof TileLayout) {
      const { cell, columns } = this.#tile(layout);
      return layout.extent(count, columns, cell);
    }
    const length = count ? this.#start(count) - layout.gap : this.#before;
    return this.#vertical
      ? {
          width: (this.typical?.width ?? 0) + layout.paddingLeft + layout.paddingRight,
          height: length + layout.paddingBottom,
        }
      : {
          width: length + layout.paddingRight,
          height: (this.typical?.height ?? 0) + layout.paddingTop + layout.paddingBottom,
        };
  }

  /** The rows that a window over the content touches. */
  range(x: number, y: number, width: number, height: number): { first: number; last: number } {
    const [from, to] = this.#vertical ? [y, y + height] : [x, x + width];
    this.#first = this.#rowAt(from);
    this.#last = Math.min(this.count - 1, this.#rowAt(to, true));
    return { first: this.#first, last: this.#last };
  }

  /** Whether the rows last asked for still fill a window. */
  covers(x: number, y: number, width: number, height: number): boolean {
    const [from, to] = this.#vertical ? [y, y + height] : [x, x + width];
    return this.#rowAt(from) >= this.#first && Math.min(this.count - 1, this.#rowAt(to, true)) <= this.#last;
  }

  #rowAt(at: number, last = false): number {
    const { layout } = this;
    if (layout instanceof TileLayout) {
      const { cell, columns } = this.#tile(layout);
      const line = Math.max(0, Math.floor((at - layout.paddingTop) / Math.max(1, cell.height + layout.verticalGap)));
      return line * columns + (last ? columns - 1 : 0);
    }
    if (!this.#uneven) {
      return Math.max(0, Math.floor((at - this.#before) / Math.max(1, this.#typicalLength + layout.gap)));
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

  /** Puts a measured row in its place; answers whether its length was news. */
  place(row: Display, index: number, width: number, height: number): boolean {
    const { layout } = this;
    if (layout instanceof TileLayout) {
      const { cell, columns } = this.#tile(layout);
      layout.placeCell(row, index, columns, cell, width);
      return false;
    }
    const across = this.#vertical ? layout.horizontalAlign : layout.verticalAlign;
    const shareW = this.#vertical && (across === 'justify' ? 100 : row.percentWidth);
    const shareH = !this.#vertical && (across === 'justify' ? 100 : row.percentHeight);
    const innerWidth = width - layout.paddingLeft - layout.paddingRight;
    const innerHeight = height - layout.paddingTop - layout.paddingBottom;
    row.setSize(
      shareW ? (innerWidth * shareW) / 100 / (row.scaleX || 1) : row.preferredWidth(),
      shareH ? (innerHeight * shareH) / 100 / (row.scaleY || 1) : row.preferredHeight(),
    );
    const slack = this.#vertical ? innerWidth - row.layoutWidth : innerHeight - row.layoutHeight;
    const shift = Math.max(0, slack) * ALIGN_SHARE[across];
    const start = this.#start(index);
    if (this.#vertical) row.setCorner(layout.paddingLeft + shift, start);
    else row.setCorner(start, layout.paddingTop + shift);
    return this.#learn(index, this.#vertical ? row.layoutHeight : row.layoutWidth);
  }

  #learn(index: number, length: number): boolean {
    const expected = this.#lengths.get(index) ?? this.#typicalLength;
    this.#lengths.set(index, length);
    if (Math.abs(expected - length) < 0.01) return false;
    this.#uneven = true;
    this.#starts = null;
    return true;
  }
}
