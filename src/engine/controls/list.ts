import { classes } from '../classes';
import { EngineEvent } from '../dispatcher';
import type { Display } from '../display/display';
import { Group } from '../display/group';
import { LinearLayout, type TileLayout, VerticalLayout } from '../display/layouts';
import { TouchEvent, UIEvent } from '../events';
import { report } from '../report';
import { ItemRenderer } from './item-renderer';
import { RowPositions } from './row-positions';
import { Rows, type RowsChange } from './rows';

export type RendererClass = new () => ItemRenderer;

export interface ItemTap<T = any> {
  item: T;
  index: number;
  renderer: ItemRenderer<T>;
}

/** How far rows are created beyond the visible area, in pixels, so that fast scrolling shows no gap. */
const MARGIN = 40;

/**
 * Draws records as rows. With a virtual layout only the visible rows exist. Rows that leave go to a pool and get new
 * data when they are used again.
 */
export class List extends Group {
  #records = new Rows();
  #renderer: RendererClass | string = ItemRenderer;
  #rendererSkin = '';
  #virtual = true;
  #existingRows = new Map<number, ItemRenderer>();
  #idleRows: ItemRenderer[] = [];
  #positions: RowPositions | null = null;
  #selected: number[] = [];
  /** Records of the selected rows, to find them again after a change of the rows. */
  #selectedRecords: unknown[] = [];
  #requireSelection = false;

  allowMultipleSelection = false;
  /** Whether a tap selects the row. `ITEM_TAP` is sent in any case. */
  selectable = true;

  constructor() {
    super();
    this.layout = new VerticalLayout();
    this.#records.onPermanent(UIEvent.CHANGE, this.#onRows, this);
    this.onPermanent(TouchEvent.TAP, this.#onTap, this);
  }

  // ---- records and rows ------------------------------------------------------------------------------------------

  /** The records. Each row on the screen is an `ItemRenderer` that shows one of them. */
  get rows(): Rows {
    return this.#records;
  }
  set rows(value: Rows) {
    this.#records.off(UIEvent.CHANGE, this.#onRows, this);
    this.#records = value ?? new Rows();
    this.#records.onPermanent(UIEvent.CHANGE, this.#onRows, this);
    this.#onRows(new EngineEvent(UIEvent.CHANGE, { kind: 'reset', index: 0 }));
  }

  /** Class of the rows, or its registered name. */
  get renderer(): RendererClass | string {
    return this.#renderer;
  }
  set renderer(value: RendererClass | string) {
    if (this.#renderer === value) return;
    this.#renderer = value;
    this.#dropAll();
  }

  /** Skin of the rows, if it differs from the default of their class. */
  get rendererSkin(): string {
    return this.#rendererSkin;
  }
  set rendererSkin(value: string) {
    if (this.#rendererSkin === value) return;
    this.#rendererSkin = value;
    this.#dropAll();
  }

  get useVirtualLayout(): boolean {
    return this.#virtual;
  }
  set useVirtualLayout(value: boolean) {
    if (this.#virtual === value) return;
    this.#virtual = value;
    this.#dropAll();
  }

  override get numChildren(): number {
    this.runPendingLayout();
    return super.numChildren;
  }

  override getChildAt(index: number): Display | undefined {
    this.runPendingLayout();
    return super.getChildAt(index);
  }

  /** Returns the row at an index if it exists now. */
  getElementAt(index: number): ItemRenderer | undefined {
    this.runPendingLayout();
    return this.#existingRows.get(index);
  }

  /** Returns the row at an index. Creates, fills and measures it if necessary. */
  getVirtualElementAt(index: number): ItemRenderer | undefined {
    if (index < 0 || index >= this.#records.length) return undefined;
    this.runPendingLayout();
    return this.#withoutInvalidating(() => {
      const row = this.#show(index);
      if (this.#windowed) this.#arrangeVisible(this.boxWidth, this.boxHeight, true);
      else row?.measureNow();
      return row;
    });
  }

  // ---- creating and removing rows --------------------------------------------------------------------------------

  #onRows({ data }: EngineEvent<RowsChange>): void {
    const { kind, index } = data!;
    this.#moveSelection(kind);
    const row = this.#existingRows.get(index);
    if (kind === 'replace') {
      if (row) this.#fill(row, index);
      return;
    }
    this.#positions?.change(this.#records.length);
    this.#refill();
  }

  /** Updates the existing rows with the current records. */
  #refill(): void {
    for (const [index, row] of [...this.#existingRows]) {
      if (index < this.#records.length) this.#fill(row, index);
      else this.#retire(index, row);
    }
    this.invalidate();
  }

  #dropAll(): void {
    for (const [index, row] of [...this.#existingRows]) this.#retire(index, row);
    this.#idleRows = [];
    this.#positions = null;
    this.invalidate();
  }

  #fill(row: ItemRenderer, index: number): void {
    row.itemIndex = index;
    row.selected = this.#selected.includes(index);
    // A record that cannot be drawn must not affect the other rows.
    try {
      row.data = this.#records.getItemAt(index);
    } catch (error) {
      report(`row of ${this.#nameOf()}`, error);
    }
  }

  #nameOf(): string {
    return `list ${this.name || this.parent?.parent?.name || ''}`;
  }

  #retire(index: number, row: ItemRenderer): void {
    this.#existingRows.delete(index);
    this.removeChild(row);
    this.#idleRows.push(row);
  }

  #create(): ItemRenderer | undefined {
    const type = this.#renderer;
    if (type === ItemRenderer && !this.#rendererSkin) report(`${this.#nameOf()}: no row class`);
    const row = typeof type === 'string' ? (classes.create(type) as ItemRenderer | undefined) : new type();
    if (!row) return undefined;
    if (this.#rendererSkin) row.skinName = this.#rendererSkin;
    return row;
  }

  /** Returns the row at an index. Creates and fills it if necessary. */
  #show(index: number): ItemRenderer | undefined {
    const known = this.#existingRows.get(index);
    if (known) return known;
    const row = this.#idleRows.pop() ?? this.#create();
    if (!row) return undefined;
    let at = 0;
    for (const child of this.children) if ((child as ItemRenderer).itemIndex < index) at++;
    this.#fill(row, index);
    this.#existingRows.set(index, row);
    this.addChildAt(row, at);
    return row;
  }

  /** Changes rows while the list is marked as stale. `invalidate` stops there, so the parents keep their layout. */
  #withoutInvalidating<T>(action: () => T): T {
    const stale = this.stale;
    this.stale = true;
    try {
      return action();
    } finally {
      this.stale = stale;
    }
  }

  // ---- layout ----------------------------------------------------------------------------------------------------

  /** Whether only the visible rows exist. Without a given size the list is as long as its rows, and shows them all. */
  get #windowed(): boolean {
    if (!this.#virtual) return false;
    const { layout } = this;
    const lengths =
      layout instanceof LinearLayout && !layout.vertical
        ? [this.explicitWidth, this.percentWidth, this.left + this.right]
        : [this.explicitHeight, this.percentHeight, this.top + this.bottom];
    return lengths.some(length => !Number.isNaN(length));
  }

  #ensurePositions(width: number): RowPositions {
    const layout = this.layout as LinearLayout | TileLayout;
    const positions =
      this.#positions?.layout === layout ? this.#positions : new RowPositions(layout, this.#records.length);
    this.#positions = positions;
    if (!positions.typicalSize && this.#records.length) {
      const row = this.#show(0);
      if (row) {
        row.measureNow();
        positions.typicalSize = {
          width: row.preferredWidth() * row.scaleX,
          height: row.preferredHeight() * row.scaleY,
        };
      }
    }
    positions.width = width;
    return positions;
  }

  protected override measure(): void {
    this.#positions?.respace();
    if (!this.#windowed) {
      for (let i = 0; i < this.#records.length; i++) this.#show(i);
      super.measure();
      return;
    }
    for (const row of this.children) row.measureNow();
    const { width, height } = this.#ensurePositions(this.explicitWidth).extent;
    this.setMeasured(width, height);
  }

  protected override arrange(width: number, height: number): void {
    if (!this.#windowed) {
      super.arrange(width, height);
      return;
    }
    this.#withoutInvalidating(() => this.#arrangeVisible(width, height));
    this.drawClipMask(width, height);
    // A scroller without a size is as large as this list. If the list has grown or shrunk, both need a new layout.
    const { extent } = this.#positions!;
    if (height === this.measuredHeight && height !== extent.height) this.invalidate();
    else if (width === this.measuredWidth && width !== extent.width) this.invalidate();
  }

  /** Creates the visible rows and removes the others, unless `keep` is set because a caller needs one of them. */
  #arrangeVisible(width: number, height: number, keep = false): void {
    const positions = this.#ensurePositions(width);
    // A row with an unexpected size moves the rows after it. Two rounds are usually enough for the visible ones.
    for (let round = 0; round < 3; round++) {
      const { first, last } = positions.range(
        this.scrollH - MARGIN,
        this.scrollV - MARGIN,
        width + 2 * MARGIN,
        height + 2 * MARGIN,
      );
      if (!keep) this.#retireBeyond(first, last);
      for (let i = first; i <= last; i++) this.#show(i);
      let moved = false;
      for (const [index, row] of this.#existingRows) {
        row.measureNow();
        moved = positions.place(row, index, width, height) || moved;
      }
      if (!moved) break;
    }
    const { scrollH, scrollV } = this;
    const { width: w, height: h } = positions.extent;
    this.setContentSize(w, h);
    // A scroller may react to shorter content by moving it, so that other rows are visible.
    if (scrollH !== this.scrollH || scrollV !== this.scrollV) this.#arrangeVisible(width, height, keep);
  }

  #retireBeyond(first: number, last: number): void {
    for (const [index, row] of [...this.#existingRows]) if (index < first || index > last) this.#retire(index, row);
  }

  protected override contentMoved(): void {
    if (this.stale || !this.#positions || !this.#windowed) return;
    if (this.#positions.covers(this.scrollH, this.scrollV, this.boxWidth, this.boxHeight)) return;
    this.#withoutInvalidating(() => this.#arrangeVisible(this.boxWidth, this.boxHeight));
  }

  // ---- selection -------------------------------------------------------------------------------------------------

  /** Whether a row is always selected: the first one, until the player selects another. */
  get requireSelection(): boolean {
    return this.#requireSelection;
  }
  set requireSelection(value: boolean) {
    this.#requireSelection = value;
    if (value && !this.#selected.length && this.#records.length) this.selectedIndex = 0;
  }

  get selectedIndex(): number {
    return this.#selected[0] ?? -1;
  }
  set selectedIndex(value: number) {
    this.selectedIndices = value >= 0 ? [value] : [];
  }

  /** Indices in the order of selection. */
  get selectedIndices(): number[] {
    return [...this.#selected];
  }
  set selectedIndices(value: number[]) {
    this.#setSelected(value);
    for (const [index, row] of this.#existingRows) row.selected = this.#selected.includes(index);
  }

  #setSelected(indices: number[]): void {
    this.#selected = [...indices];
    this.#selectedRecords = indices.map(index => this.#records.getItemAt(index));
  }

  /**
   * Moves the selection with its records. If a selected record is gone, the next one takes its place, unless several
   * can be selected.
   */
  #moveSelection(kind: RowsChange['kind']): void {
    const rows = this.#records;
    const newIndexOf = (at: number, item: unknown): number => {
      if (kind === 'replace' || rows.getItemAt(at) === item) return at;
      const found = rows.getItemIndex(item);
      return found >= 0 || this.allowMultipleSelection || at >= rows.length ? found : at;
    };
    const indices = this.#selected.map((at, i) => newIndexOf(at, this.#selectedRecords[i])).filter(at => at >= 0);
    this.#setSelected(indices.length || !this.#requireSelection || !rows.length ? indices : [0]);
  }

  get selectedItem(): any {
    return this.#records.getItemAt(this.selectedIndex);
  }

  #onTap(event: TouchEvent): void {
    let target: Display | null = event.target;
    while (target && target.parent !== this) target = target.parent;
    if (!(target instanceof ItemRenderer)) return;
    const index = target.itemIndex;
    if (this.selectable) this.#select(index);
    this.emit(UIEvent.ITEM_TAP, { item: this.#records.getItemAt(index), index, renderer: target } satisfies ItemTap);
  }

  #select(index: number): void {
    const before = this.#selected;
    if (!this.allowMultipleSelection) this.selectedIndex = index;
    else if (!before.includes(index)) this.selectedIndices = [...before, index];
    else if (!this.#requireSelection || before.length > 1) this.selectedIndices = before.filter(i => i !== index);
    if (before.join() !== this.#selected.join()) this.emit(UIEvent.CHANGE);
  }
}
