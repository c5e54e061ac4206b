import { Graphics } from 'pixi.js';
import { UIEvent } from '../events';
import type { LayoutData } from '../skin/types';
import { watchCrowd } from './crowd';
import { Display, type Point } from './display';
import { BasicLayout, createLayout, type Layout } from './layouts';
import type { Stage } from './stage';

/** A display with children, a layout, and content that can be scrolled and clipped. */
export class Group extends Display {
  readonly children: readonly Display[] = [];
  touchChildren = true;
  /** Whether touches on empty areas reach what is behind the group. Its children still receive touches. */
  touchThrough = false;
  /**
   * Whether `clip` applies only if the content is scrolled or too large. While the content fits, marks and glows may
   * extend beyond the edges, and the GPU needs no mask.
   */
  clipsExcess = false;

  protected override touchFlag: boolean | undefined = true;

  #layout: Layout | null = null;
  #drawOrder: readonly Display[] | null = null;
  #scrollH = 0;
  #scrollV = 0;
  #contentWidth = 0;
  #contentHeight = 0;
  #clipMask: Graphics | null = null;
  #clipMaskWidth = NaN;
  #clipMaskHeight = NaN;

  // ---- children --------------------------------------------------------------------------------------------------

  get numChildren(): number {
    return this.children.length;
  }

  addChild<T extends Display>(child: T): T {
    return this.addChildAt(child, this.children.length - (child.parent === this ? 1 : 0));
  }

  /** Adds a child. A child of this group is only moved, and stays on the stage meanwhile. */
  addChildAt<T extends Display>(child: T, index: number): T {
    if (child.parent === this) {
      this.setChildIndex(child, index);
      return child;
    }
    child.parent?.removeChild(child);
    this.stackAs(null);
    const at = Math.max(0, Math.min(index, this.children.length));
    (this.children as Display[]).splice(at, 0, child);
    child.parent = this;
    this.syncPixiChild(child);
    this.invalidate();
    child.initialize();
    if (this.hasListener(UIEvent.CHILD_ADDED)) this.emit(UIEvent.CHILD_ADDED, child);
    if (this.stage && child.parent === this) child.setStage(this.stage);
    return child;
  }

  removeChild<T extends Display>(child: T): T {
    const index = this.children.indexOf(child);
    if (index < 0) return child;
    this.stackAs(null);
    (this.children as Display[]).splice(index, 1);
    this.pixi.removeChild(child.pixi);
    child.parent = null;
    this.invalidate();
    child.setStage(null);
    return child;
  }

  removeChildAt(index: number): Display | undefined {
    const child = this.children[index];
    return child && this.removeChild(child);
  }

  removeChildren(): void {
    for (let i = this.children.length - 1; i >= 0; i--) this.removeChildAt(i);
  }

  getChildAt(index: number): Display | undefined {
    return this.children[index];
  }

  getChildByName(name: string): Display | undefined {
    return this.children.find(child => child.name === name);
  }

  getChildIndex(child: Display): number {
    return this.children.indexOf(child);
  }

  setChildIndex(child: Display, index: number): void {
    const from = this.children.indexOf(child);
    const to = Math.max(0, Math.min(index, this.children.length - 1));
    if (from < 0 || from === to) return;
    this.stackAs(null);
    const children = this.children as Display[];
    children.splice(from, 1);
    children.splice(to, 0, child);
    if (child.shown) this.pixi.setChildIndex(child.pixi, this.#pixiIndexOf(child));
    this.invalidate();
  }

  /**
   * Adds a visible child to the PixiJS object, and removes a hidden one. Most parts of an icon are hidden, and PixiJS
   * would update them too.
   */
  syncPixiChild(child: Display): void {
    if (!child.shown) child.pixi.removeFromParent();
    else if (child.pixi.parent !== this.pixi) this.pixi.addChildAt(child.pixi, this.#pixiIndexOf(child));
  }

  /** Returns the index of a child in the PixiJS object, which has only visible children, and the clip mask on top. */
  #pixiIndexOf(child: Display): number {
    const order = this.#drawOrder ?? this.children;
    let index = this.pixi.children.length - Number(this.clip) - Number(child.pixi.parent === this.pixi);
    for (let i = order.length - 1; i >= 0 && order[i] !== child; i--) if (order[i]!.shown) index--;
    return index;
  }

  /**
   * Draws the children in another order than the layout's, with the last one on top. `null` restores the order. Adding,
   * removing or moving children restores it too.
   */
  stackAs(order: readonly Display[] | null): void {
    if (!order && !this.#drawOrder) return;
    this.#drawOrder = order && [...order];
    for (const child of order ?? this.children) if (child.shown) this.pixi.addChild(child.pixi);
    if (this.#clipMask) this.pixi.addChild(this.#clipMask);
  }

  /**
   * Whether PixiJS draws this group separately: for wide grounds under a camera, and for crowds. Moving the group
   * doesn't update its children, and changes to the children don't update anything outside it.
   */
  get isRenderGroup(): boolean {
    return this.pixi.isRenderGroup;
  }
  set isRenderGroup(value: boolean) {
    this.pixi.isRenderGroup = value;
    if (value) watchCrowd(this.pixi);
  }

  contains(display: Display): boolean {
    for (let d: Display | null = display; d; d = d.parent) if (d === this) return true;
    return false;
  }

  override setStage(stage: Stage | null): void {
    if (this.stage === stage) return;
    super.setStage(stage);
    // A listener may have moved this group elsewhere.
    for (const child of [...this.children]) if (child.parent === this) child.setStage(this.stage);
  }

  // ---- layout ----------------------------------------------------------------------------------------------------

  get layout(): Layout {
    if (!this.#layout) this.layout = new BasicLayout();
    return this.#layout!;
  }
  set layout(value: Layout | LayoutData) {
    const layout = 'type' in value ? createLayout(value) : (value as Layout);
    if (this.#layout) this.#layout.group = null;
    layout.group = this;
    this.#layout = layout;
    this.invalidate();
  }

  protected override measure(): void {
    for (const child of this.children) if (!child.excluded) child.measureNow();
    const { width, height } = (this.#layout ?? DEFAULT_LAYOUT).measure(this.children);
    this.setMeasured(width, height);
  }

  protected override arrange(width: number, height: number): void {
    const content = (this.#layout ?? DEFAULT_LAYOUT).arrange(this.children, width, height);
    this.setContentSize(content.width, content.height);
    this.drawClipMask(width, height);
  }

  // ---- scrolling and clipping ------------------------------------------------------------------------------------

  get contentWidth(): number {
    this.runPendingLayout();
    return this.#contentWidth;
  }

  get contentHeight(): number {
    this.runPendingLayout();
    return this.#contentHeight;
  }

  protected setContentSize(width: number, height: number): void {
    if (this.#contentWidth === width && this.#contentHeight === height) return;
    this.#contentWidth = width;
    this.#contentHeight = height;
    this.#maskIfNeeded();
    if (this.hasListener(UIEvent.PROPERTY_CHANGE)) this.emit(UIEvent.PROPERTY_CHANGE, 'contentSize');
  }

  get scrollH(): number {
    return this.#scrollH;
  }
  set scrollH(value: number) {
    if (this.#scrollH === value) return;
    this.#scrollH = value;
    this.#scrolled('scrollH');
  }

  get scrollV(): number {
    return this.#scrollV;
  }
  set scrollV(value: number) {
    if (this.#scrollV === value) return;
    this.#scrollV = value;
    this.#scrolled('scrollV');
  }

  #scrolled(property: 'scrollH' | 'scrollV'): void {
    this.transformChanged();
    this.#clipMask?.position.set(this.#scrollH, this.#scrollV);
    this.#maskIfNeeded();
    this.contentMoved();
    if (this.hasListener(UIEvent.PROPERTY_CHANGE)) this.emit(UIEvent.PROPERTY_CHANGE, property);
  }

  /** Called when the content has been scrolled by the player or by code. */
  protected contentMoved(): void {}

  /** Whether everything beyond the box is invisible and receives no touches. */
  get clip(): boolean {
    return this.#clipMask !== null;
  }
  set clip(value: boolean) {
    if (value === this.clip) return;
    if (!value) {
      this.pixi.mask = null;
      this.#clipMask!.destroy();
      this.#clipMask = null;
      this.#clipMaskWidth = NaN;
      return;
    }
    this.#clipMask = new Graphics();
    this.#clipMask.position.set(this.#scrollH, this.#scrollV);
    this.pixi.addChild(this.#clipMask);
    this.#maskIfNeeded();
    this.invalidate();
  }

  #maskIfNeeded(): void {
    const clipMask = this.#clipMask;
    if (!clipMask) return;
    clipMask.visible = !this.clipsExcess || this.#scrollH !== 0 || this.#scrollV !== 0 || !this.#contentFits;
    const mask = clipMask.visible ? clipMask : null;
    if (this.pixi.mask !== mask) this.pixi.mask = mask;
  }

  get #contentFits(): boolean {
    return this.#contentWidth < this.boxWidth + 1 && this.#contentHeight < this.boxHeight + 1;
  }

  protected drawClipMask(width: number, height: number): void {
    const clipMask = this.#clipMask;
    if (!clipMask || (this.#clipMaskWidth === width && this.#clipMaskHeight === height)) return;
    this.#clipMaskWidth = width;
    this.#clipMaskHeight = height;
    clipMask.clear().rect(0, 0, width, height).fill(0xffffff);
    this.#maskIfNeeded();
  }

  protected override transformChanged(): void {
    super.transformChanged();
    if (this.#scrollH || this.#scrollV) {
      this.pixi.pivot.set(this.anchorOffsetX + this.#scrollH, this.anchorOffsetY + this.#scrollV);
    }
  }

  // ---- touch -----------------------------------------------------------------------------------------------------

  override hitTest(x: number, y: number): Display | 'parent' | null {
    const boxX = x - this.#scrollH;
    const boxY = y - this.#scrollV;
    const inside = boxX >= 0 && boxY >= 0 && boxX < this.boxWidth && boxY < this.boxHeight;
    if (this.clip && !inside) return null;
    const hit = this.touchChildren ? this.hitChildren(x, y) : null;
    if (hit) return hit;
    return inside && this.touchFlag && !this.touchThrough ? this : null;
  }

  protected hitChildren(x: number, y: number): Display | null {
    const stack = this.#drawOrder ?? this.children;
    for (let i = stack.length - 1; i >= 0; i--) {
      const child = stack[i]!;
      if (!child.shown || child.isMask || (child.mask && child.masksOut(this.localToStage(x, y)))) continue;
      const point = child.parentToLocal(x, y);
      const hit = child.hitTest(point.x, point.y);
      if (hit === 'parent') {
        // If this group receives no touches either, the touch reaches what is behind it.
        if (this.touchFlag) return this;
      } else if (hit) return hit;
    }
    return null;
  }

  /** Local pixels are those of the content, so that a scrolled child keeps its x and y. */
  override parentToLocal(x: number, y: number): Point {
    const point = super.parentToLocal(x, y);
    return { x: point.x + this.#scrollH, y: point.y + this.#scrollV };
  }

  override localToParent(x: number, y: number): Point {
    return super.localToParent(x - this.#scrollH, y - this.#scrollV);
  }
}

const DEFAULT_LAYOUT = new BasicLayout();
