import { Group, Image, stopTweens, tween } from '../../engine';
import { ItemConfig } from '../../ui';

/** Positions of a dropped item as it hops, and the duration of each step. */
const BOUNCE: [x: number, y: number, ms: number][] = [
  [0, 0, 0],
  [7, -8, 70],
  [19, 11, 130],
  [27, 55, 130],
  [30, 45, 140],
  [32, 66, 200],
  [33, 64, 30],
  [35, 66, 170],
];

/** An item that dead enemies have dropped. */
export class IdleItemView extends Group {
  /** Position from which the item hops to the ground. */
  ox = 0;
  oy = 0;
  readonly #image = this.addChild(new Image('i00001_png'));

  constructor() {
    super();
    Object.assign(this, { scale: 0.5, includeInLayout: false, touchEnabled: false, touchChildren: false });
    Object.assign(this.#image, { width: 90, height: 90, anchorOffsetX: 45, anchorOffsetY: 45 });
  }

  setItemid(id: number): this {
    this.#image.source = ItemConfig.getItemIcon(id);
    return this;
  }

  pos(x: number, y: number): this {
    Object.assign(this, { x, y, ox: x, oy: y });
    return this;
  }

  /** Plays the hop to the ground. */
  play(): this {
    stopTweens(this);
    const side = Math.random() > 0.5 ? 1 : -1;
    const hop = tween(this);
    for (const [x, y, ms] of BOUNCE) hop.to({ x: this.ox + side * x, y: this.oy + y }, ms);
    return this;
  }

  /** Moves the item to a point, and removes it there. */
  move(x: number, y: number, ms: number): this {
    stopTweens(this);
    tween(this).to({ x, y, scaleX: 0.3, scaleY: 0.3, alpha: 0.5 }, ms).call(this.close, this);
    return this;
  }

  close(): void {
    stopTweens(this);
    this.removeFromParent();
  }
}
