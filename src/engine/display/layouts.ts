import type { LayoutData } from '../skin/types';
import type { Display } from './display';
import type { Group } from './group';

export interface Size {
  width: number;
  height: number;
}

/** Sets sizes and positions of the children of a group. */
export abstract class Layout {
  group: Group | null = null;

  /** Returns the natural size of the group. Its children have been measured before. */
  abstract measure(children: readonly Display[]): Size;

  /** Places the children in the group's box. Returns the size of the content. */
  abstract arrange(children: readonly Display[], width: number, height: number): Size;

  protected changed(): void {
    this.group?.invalidate();
  }
}

const isSet = (value: number): boolean => !Number.isNaN(value);

/** Places children by x and y, or by their distances from the edges and the centre of the group. */
export class BasicLayout extends Layout {
  measure(children: readonly Display[]): Size {
    let width = 0;
    let height = 0;
    for (const child of children) {
      if (!child.inLayout) continue;
      const [w, h] = [child.preferredWidth(), child.preferredHeight()];
      const [childWidth, childHeight] = [w * Math.abs(child.scaleX), h * Math.abs(child.scaleY)];
      width = Math.max(
        width,
        requiredSize(childWidth, child.left, child.right, child.horizontalCenter, child.cornerX(w)),
      );
      height = Math.max(
        height,
        requiredSize(childHeight, child.top, child.bottom, child.verticalCenter, child.cornerY(h)),
      );
    }
    return { width, height };
  }

  arrange(children: readonly Display[], width: number, height: number): Size {
    const content = { width: 0, height: 0 };
    for (const child of children) {
      if (child.excluded) continue;
      placeFreely(child, width, height);
      if (!child.inLayout) continue;
      content.width = Math.max(content.width, child.cornerX() + child.layoutWidth);
      content.height = Math.max(content.height, child.cornerY() + child.layoutHeight);
    }
    return content;
  }
}

/** Returns the space that a child needs on one axis. */
function requiredSize(size: number, near: number, far: number, center: number, corner: number): number {
  if (isSet(near) || isSet(far)) return (near || 0) + size + (far || 0);
  if (isSet(center)) return size + 2 * Math.abs(center);
  return corner + size;
}

function placeFreely(child: Display, width: number, height: number): void {
  const { left, right, top, bottom, horizontalCenter, verticalCenter, percentWidth, percentHeight } = child;
  const scaleX = Math.abs(child.scaleX) || 1;
  const scaleY = Math.abs(child.scaleY) || 1;
  let w = child.preferredWidth();
  let h = child.preferredHeight();
  if (isSet(left) && isSet(right)) w = child.boundWidth((width - left - right) / scaleX);
  else if (isSet(percentWidth)) w = child.boundWidth((width * percentWidth) / 100 / scaleX);
  if (isSet(top) && isSet(bottom)) h = child.boundHeight((height - top - bottom) / scaleY);
  else if (isSet(percentHeight)) h = child.boundHeight((height * percentHeight) / 100 / scaleY);
  child.setSize(w, h);
  const x = alignedPosition(width, w * scaleX, left, right, horizontalCenter);
  const y = alignedPosition(height, h * scaleY, top, bottom, verticalCenter);
  if (isSet(x) || isSet(y)) child.setCorner(isSet(x) ? x : child.cornerX(), isSet(y) ? y : child.cornerY());
}

function alignedPosition(available: number, size: number, near: number, far: number, center: number): number {
  if (isSet(center)) return Math.round((available - size) / 2 + center);
  if (isSet(near)) return near;
  if (isSet(far)) return available - size - far;
  return NaN;
}

type Align = 'left' | 'center' | 'right' | 'justify' | 'top' | 'middle' | 'bottom';

/** Share of the free space before the aligned object. */
export const ALIGN_SHARE: Record<Align, number> = {
  left: 0,
  top: 0,
  justify: 0,
  center: 0.5,
  middle: 0.5,
  right: 1,
  bottom: 1,
};

/** Padding, gaps and alignment of rows, columns and tiles. Changing a value causes a new layout. */
abstract class SpacedLayout extends Layout {
  declare gap: number;
  declare paddingLeft: number;
  declare paddingRight: number;
  declare paddingTop: number;
  declare paddingBottom: number;
  declare horizontalAlign: 'left' | 'center' | 'right' | 'justify';
  declare verticalAlign: 'top' | 'middle' | 'bottom' | 'justify';

  protected readonly values: Record<string, any> = {
    gap: 6,
    paddingLeft: 0,
    paddingRight: 0,
    paddingTop: 0,
    paddingBottom: 0,
    horizontalAlign: 'left',
    verticalAlign: 'top',
  };
}

function defineLayoutProperties(prototype: SpacedLayout, keys: string[]): void {
  for (const key of keys) {
    Object.defineProperty(prototype, key, {
      get() {
        return this.values[key];
      },
      set(value) {
        if (this.values[key] === value) return;
        this.values[key] = value;
        this.changed();
      },
    });
  }
}

defineLayoutProperties(SpacedLayout.prototype, [
  'gap',
  'paddingLeft',
  'paddingRight',
  'paddingTop',
  'paddingBottom',
  'horizontalAlign',
  'verticalAlign',
]);

/** Places children one after the other, vertically or horizontally. */
export class LinearLayout extends SpacedLayout {
  constructor(readonly vertical: boolean) {
    super();
  }

  measure(children: readonly Display[]): Size {
    let mainSize = 0;
    let crossSize = 0;
    let count = 0;
    for (const child of children) {
      if (!child.inLayout) continue;
      const w = child.preferredWidth() * Math.abs(child.scaleX);
      const h = child.preferredHeight() * Math.abs(child.scaleY);
      mainSize += this.vertical ? h : w;
      crossSize = Math.max(crossSize, this.vertical ? w : h);
      count++;
    }
    mainSize += Math.max(0, count - 1) * this.gap;
    const [width, height] = this.vertical ? [crossSize, mainSize] : [mainSize, crossSize];
    return {
      width: width + this.paddingLeft + this.paddingRight,
      height: height + this.paddingTop + this.paddingBottom,
    };
  }

  arrange(children: readonly Display[], width: number, height: number): Size {
    const included = children.filter(child => child.inLayout);
    for (const child of children) if (!child.inLayout && !child.excluded) placeFreely(child, width, height);
    const innerWidth = width - this.paddingLeft - this.paddingRight;
    const innerHeight = height - this.paddingTop - this.paddingBottom;
    const length = this.vertical ? innerHeight : innerWidth;
    const gaps = Math.max(0, included.length - 1) * this.gap;

    // Children with a relative length share the space that the others leave.
    let taken = gaps;
    let shares = 0;
    for (const child of included) {
      const share = this.vertical ? child.percentHeight : child.percentWidth;
      if (isSet(share)) shares += share;
      else
        taken += this.vertical
          ? child.preferredHeight() * scaleOf(child.scaleY)
          : child.preferredWidth() * scaleOf(child.scaleX);
    }
    const perShare = Math.max(0, length - taken) / Math.max(100, shares);

    let used = gaps;
    for (const child of included) {
      const [sx, sy] = [scaleOf(child.scaleX), scaleOf(child.scaleY)];
      let w = child.preferredWidth();
      let h = child.preferredHeight();
      if (this.vertical) {
        if (isSet(child.percentHeight)) h = child.boundHeight((perShare * child.percentHeight) / sy);
        if (this.horizontalAlign === 'justify') w = child.boundWidth(innerWidth / sx);
        else if (isSet(child.percentWidth)) w = child.boundWidth((innerWidth * child.percentWidth) / 100 / sx);
      } else {
        if (isSet(child.percentWidth)) w = child.boundWidth((perShare * child.percentWidth) / sx);
        if (this.verticalAlign === 'justify') h = child.boundHeight(innerHeight / sy);
        else if (isSet(child.percentHeight)) h = child.boundHeight((innerHeight * child.percentHeight) / 100 / sy);
      }
      child.setSize(w, h);
      used += this.vertical ? h * sy : w * sx;
    }

    const freeSpace = length - used;
    const alignShare = ALIGN_SHARE[this.vertical ? this.verticalAlign : this.horizontalAlign];
    let at = (this.vertical ? this.paddingTop : this.paddingLeft) + Math.max(0, freeSpace) * alignShare;
    let crossSize = 0;
    for (const child of included) {
      const w = child.layoutWidth;
      const h = child.layoutHeight;
      if (this.vertical) child.setCorner(this.paddingLeft + (innerWidth - w) * ALIGN_SHARE[this.horizontalAlign], at);
      else child.setCorner(at, this.paddingTop + (innerHeight - h) * ALIGN_SHARE[this.verticalAlign]);
      at += (this.vertical ? h : w) + this.gap;
      crossSize = Math.max(crossSize, this.vertical ? w : h);
    }
    const end = (included.length ? at - this.gap : at) + (this.vertical ? this.paddingBottom : this.paddingRight);
    return this.vertical
      ? { width: crossSize + this.paddingLeft + this.paddingRight, height: end }
      : { width: end, height: crossSize + this.paddingTop + this.paddingBottom };
  }
}

const scaleOf = (scale: number): number => Math.abs(scale) || 1;

export class VerticalLayout extends LinearLayout {
  constructor() {
    super(true);
  }
}

export class HorizontalLayout extends LinearLayout {
  constructor() {
    super(false);
  }
}

/** Places children in cells of one size, row by row. */
export class TileLayout extends SpacedLayout {
  declare horizontalGap: number;
  declare verticalGap: number;
  declare columnWidth: number;
  declare rowHeight: number;
  declare requestedColumnCount: number;

  constructor() {
    super();
    Object.assign(this.values, {
      horizontalGap: 6,
      verticalGap: 6,
      columnWidth: NaN,
      rowHeight: NaN,
      requestedColumnCount: 0,
    });
  }

  /** Width set by the group's own constraints. Its natural height depends on it. */
  #constrainedWidth = NaN;

  /** Returns the size of a cell: the one set, or that of the largest child. */
  cell(children: readonly Display[]): Size {
    let width = this.columnWidth;
    let height = this.rowHeight;
    if (isSet(width) && isSet(height)) return { width, height };
    const included = children.filter(child => child.inLayout);
    if (!isSet(width)) width = Math.max(0, ...included.map(c => c.preferredWidth() * Math.abs(c.scaleX)));
    if (!isSet(height)) height = Math.max(0, ...included.map(c => c.preferredHeight() * Math.abs(c.scaleY)));
    return { width, height };
  }

  columnCount(cellWidth: number, width: number): number {
    if (this.requestedColumnCount > 0) return this.requestedColumnCount;
    const innerWidth = width - this.paddingLeft - this.paddingRight + this.horizontalGap;
    return Math.max(1, Math.floor(innerWidth / (cellWidth + this.horizontalGap) + 1e-6));
  }

  extent(count: number, columns: number, cell: Size): Size {
    const rows = Math.ceil(count / columns);
    const filledColumns = Math.min(count, columns);
    return {
      width:
        this.paddingLeft +
        this.paddingRight +
        Math.max(0, filledColumns * (cell.width + this.horizontalGap) - this.horizontalGap),
      height:
        this.paddingTop + this.paddingBottom + Math.max(0, rows * (cell.height + this.verticalGap) - this.verticalGap),
    };
  }

  measure(children: readonly Display[]): Size {
    const count = children.filter(child => child.inLayout).length;
    const cell = this.cell(children);
    const width = this.#widthFromConstraints(this.#constrainedWidth);
    const columns =
      isSet(width) || this.requestedColumnCount > 0 ? this.columnCount(cell.width, width) : Math.max(1, count);
    return this.extent(count, columns, cell);
  }

  #widthFromConstraints(width: number): number {
    const { explicitWidth = NaN, percentWidth = NaN, left = NaN, right = NaN } = this.group ?? {};
    if (isSet(explicitWidth)) return explicitWidth;
    return isSet(percentWidth) || isSet(left + right) ? width : NaN;
  }

  arrange(children: readonly Display[], width: number, height: number): Size {
    const constrainedWidth = this.#widthFromConstraints(width);
    if (!Object.is(constrainedWidth, this.#constrainedWidth)) {
      this.#constrainedWidth = constrainedWidth;
      if (!isSet(this.group?.explicitWidth ?? NaN)) this.changed();
    }
    const cell = this.cell(children);
    const columns = this.columnCount(cell.width, width);
    const count = children.filter(child => child.inLayout).length;
    const inLastRow = count % columns;
    // In a layout aligned to the right, the empty cells of the last row are on the left.
    const skipped = this.horizontalAlign === 'right' && count > columns && inLastRow ? columns - inLastRow : 0;
    let index = 0;
    for (const child of children) {
      if (child.excluded) continue;
      if (!child.inLayout) {
        placeFreely(child, width, height);
        continue;
      }
      const cellIndex = index < count - inLastRow ? index : index + skipped;
      this.placeCell(child, cellIndex, columns, cell, width);
      index++;
    }
    return this.extent(index, columns, cell);
  }

  placeCell(child: Display, index: number, columns: number, cell: Size, width: number): void {
    const justifyX = this.horizontalAlign === 'justify';
    const justifyY = this.verticalAlign === 'justify';
    child.setSize(
      justifyX ? cell.width / scaleOf(child.scaleX) : child.preferredWidth(),
      justifyY ? cell.height / scaleOf(child.scaleY) : child.preferredHeight(),
    );
    const freeSpace = width - this.extent(columns, columns, cell).width;
    const shift = isSet(width) && freeSpace > 0 ? freeSpace * ALIGN_SHARE[this.horizontalAlign] : 0;
    child.setCorner(
      this.paddingLeft + shift + (index % columns) * (cell.width + this.horizontalGap),
      this.paddingTop + Math.floor(index / columns) * (cell.height + this.verticalGap),
    );
  }
}

defineLayoutProperties(TileLayout.prototype, [
  'horizontalGap',
  'verticalGap',
  'columnWidth',
  'rowHeight',
  'requestedColumnCount',
]);

const LAYOUTS = { basic: BasicLayout, vertical: VerticalLayout, horizontal: HorizontalLayout, tile: TileLayout };

/** Creates a layout from the plain data of a skin. */
export function createLayout({ type, ...values }: LayoutData): Layout {
  const layout = new LAYOUTS[type]();
  if (type === 'tile' && 'gap' in values) Object.assign(layout, { horizontalGap: values.gap, verticalGap: values.gap });
  return Object.assign(layout, values);
}
