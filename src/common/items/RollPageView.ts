import { ObjectPool } from '../../core/ObjectPool';
import { Scope } from '../../core/scope';
import { Component, TouchEvent, UIEvent } from '../../engine';
import { withSkin } from '../../ui';

/** Positions of pages. Three are visible; pages enter and leave at the ends. */
const LEFT_END = 1;
const LEFT = 2;
const CENTRE = 3;
const RIGHT = 4;
const RIGHT_END = 5;

/** A page of the carousel. Subclasses define its appearance at each position and its movement. */
export class RollPageItem extends Component {
  posTag = 0;
  /** Number of the entry it shows, from 1. */
  dataIdx = 0;
  protected handler: unknown;
  #tapHandler?: (place: number) => void;

  constructor() {
    super();
    this.on(UIEvent.ADDED, () => this.on(TouchEvent.TAP, this.#onTap, this), this);
    this.on(UIEvent.REMOVED, () => this.off(TouchEvent.TAP, this.#onTap, this), this);
  }

  #onTap(): void {
    this.#tapHandler?.(this.posTag);
  }

  initItemState(): void {}

  setItemTapHandler(handler: (place: number) => void): void {
    this.#tapHandler = handler;
  }

  setHandler(handler: unknown): void {
    this.handler = handler;
  }

  /** Shows an entry; by default it redraws the current one. */
  refreshIdx(index = this.dataIdx): void {
    this.dataIdx = index;
  }

  moveToNextPos(_place: number, _finish: (page: RollPageItem) => void): void {}
}

interface RollPageOptions {
  width: number;
  height: number;
  /** Class of the pages. */
  objectName: string;
  itemCount: number;
  showArrow?: boolean;
  /** Called after each slide with the number of the entry in the middle. */
  moveCallback?: (index: number) => void;
  handler?: unknown;
}

/** A carousel with three visible pages. An arrow, or a tap on a page at the side, moves the next page to the middle. */
export class RollPageView extends withSkin(Component, 'RollPageViewSkin') {
  readonly scope = new Scope();
  itemList: RollPageItem[] = [];
  itemCount: number;
  selIndex = 1;
  #moving = 0;

  constructor(private readonly options: RollPageOptions) {
    super();
    this.itemCount = options.itemCount;
    Object.assign(this, { percentWidth: 100, percentHeight: 100 });
    Object.assign(this.mainGrp, { width: options.width, height: options.height, horizontalCenter: 0 });
    this.leftArrow.visible = this.rightArrow.visible = options.showArrow ?? false;
  }

  get isMoving(): boolean {
    return this.#moving > 0;
  }

  open(): void {
    this.scope.tap(this.leftArrow, this.onLeftClick, this);
    this.scope.tap(this.rightArrow, this.onRightClick, this);
  }

  close(): void {
    this.scope.clear();
    this.#moving = 0;
    for (const page of [...this.itemList]) this.#drop(page);
  }

  refreshList(count: number, selected = 1): void {
    this.itemCount = count;
    this.selIndex = selected;
    for (const place of [LEFT, CENTRE, RIGHT]) {
      const page = this.itemList.find(({ posTag }) => posTag === place) ?? this.#take(place);
      page?.refreshIdx(this.getIndexByPos(place));
    }
  }

  refreshItem(): void {
    for (const page of this.itemList) page.refreshIdx();
  }

  getIndexByPos(place: number): number {
    const entry = this.selIndex + place - CENTRE;
    return ((((entry - 1) % this.itemCount) + this.itemCount) % this.itemCount) + 1;
  }

  // ---- pages -------------------------------------------------------------------------------------------------------

  #take(place: number): RollPageItem | undefined {
    const page = ObjectPool.pop<RollPageItem | undefined>(this.options.objectName);
    if (!page) {
      console.log(`未找到${this.options.objectName}类`);
      return undefined;
    }
    page.posTag = place;
    page.initItemState();
    page.setItemTapHandler(from => this.#onPageTap(from));
    page.setHandler(this.options.handler);
    this.itemList.push(page);
    this.mainGrp.addChild(page);
    return page;
  }

  #drop(page: RollPageItem): void {
    this.itemList.splice(this.itemList.indexOf(page), 1);
    page.removeFromParent();
    ObjectPool.push(page);
  }

  #onPageTap(place: number): void {
    if (place > CENTRE) this.onRightClick();
    else if (place < CENTRE) this.onLeftClick();
  }

  // ---- slides ------------------------------------------------------------------------------------------------------

  onLeftClick(): void {
    this.#slide(LEFT_END, 1);
  }

  onRightClick(): void {
    this.#slide(RIGHT_END, -1);
  }

  /** Moves all pages by one position, and adds a new one at the side. */
  #slide(from: number, step: number): void {
    if (this.isMoving || this.itemCount <= 0) return;
    const added = this.#take(from);
    if (!added) return;
    for (const page of this.itemList) page.posTag += step;
    const centre = this.itemList.find(({ posTag }) => posTag === CENTRE);
    if (centre) {
      this.selIndex = centre.dataIdx;
      this.mainGrp.addChild(centre);
    }
    added.refreshIdx(this.getIndexByPos(added.posTag));
    this.#moving = this.itemList.length;
    for (const page of [...this.itemList]) page.moveToNextPos(page.posTag, moved => this.#moveFinish(moved));
  }

  #moveFinish(page: RollPageItem): void {
    if (!this.itemList.includes(page)) return;
    if (page.posTag === LEFT_END || page.posTag === RIGHT_END) this.#drop(page);
    else page.refreshIdx(this.getIndexByPos(page.posTag));
    this.#moving--;
    if (!this.isMoving) this.options.moveCallback?.(this.selIndex);
  }
}
