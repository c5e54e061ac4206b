import { Graphics } from 'pixi.js';
import { Display } from './display';

/** Drawn areas of one colour, mostly used as masks. `tint` sets the colour. */
export class Shape extends Display {
  declare pixi: Graphics;

  constructor() {
    super(new Graphics());
  }

  clear(): this {
    this.pixi.clear();
    this.invalidate();
    return this;
  }

  rect(x: number, y: number, width: number, height: number): this {
    return this.#fill(this.pixi.rect(x, y, width, height));
  }

  circle(x: number, y: number, radius: number): this {
    return this.#fill(this.pixi.circle(x, y, radius));
  }

  /** Draws a sector of a circle, clockwise from the top, up to a full circle. */
  sector(x: number, y: number, radius: number, degrees: number): this {
    if (degrees <= 0) return this;
    if (degrees >= 360) return this.circle(x, y, radius);
    const top = -Math.PI / 2;
    const slice = this.pixi.moveTo(x, y).arc(x, y, radius, top, top + (degrees * Math.PI) / 180);
    return this.#fill(slice.closePath());
  }

  #fill(path: Graphics): this {
    path.fill(0xffffff);
    this.invalidate();
    return this;
  }

  protected override measure(): void {
    const { right, bottom } = this.pixi.getLocalBounds();
    this.setMeasured(Math.max(0, right), Math.max(0, bottom));
  }
}
