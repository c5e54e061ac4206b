import type { Scope } from '../../../core/scope';
import { type Display, Finger, type Group, Shape, TouchEvent } from '../../../engine';

/** Radius of the finger, and size of the grid cells that count the scratched area. */
const [RADIUS, CELL] = [26, 13];
/** Share of the area that must be scratched before the ticket counts as read. */
const ENOUGH = 0.6;

/** Foil over a ticket that the player scratches off. */
export class Foil {
  readonly #holes = new Shape();
  readonly #scratchedCells = new Set<string>();
  #last?: { x: number; y: number };

  /** The ticket is above the foil, masked by the scratched holes. `onRead` is called when enough of it is visible. */
  constructor(
    run: Scope,
    private readonly ticket: Group,
    private readonly onRead: () => void,
  ) {
    const { x, y, parent } = ticket;
    ticket.mask = parent!.addChild(Object.assign(this.#holes, { x, y }));
    run.onEnd(() => {
      ticket.mask = null;
      this.#holes.parent?.removeChild(this.#holes);
    });
  }

  /** Scratches a line from the last position to this one, in coordinates of the ticket. */
  rub(x: number, y: number): void {
    const { x: fromX, y: fromY } = this.#last ?? { x, y };
    const steps = Math.ceil(Math.hypot(x - fromX, y - fromY) / CELL) || 1;
    for (let step = 1; step <= steps; step++)
      this.#touch(fromX + ((x - fromX) * step) / steps, fromY + ((y - fromY) * step) / steps);
    this.#last = { x, y };
    const { width, height } = this.ticket;
    if (this.#scratchedCells.size * CELL ** 2 >= ENOUGH * width * height) this.onRead();
  }

  lift(): void {
    this.#last = undefined;
  }

  #touch(x: number, y: number): void {
    const { width, height } = this.ticket;
    const before = this.#scratchedCells.size;
    for (let u = CELL / 2; u < width; u += CELL)
      for (let v = CELL / 2; v < height; v += CELL)
        if (Math.hypot(u - x, v - y) < RADIUS) this.#scratchedCells.add(`${u} ${v}`);
    if (this.#scratchedCells.size > before) this.#holes.circle(x, y, RADIUS);
  }

  /** Lets the player scratch with a finger. `onTouch` is called when the finger touches and when it leaves. */
  listen(run: Scope, area: Display, onTouch: (isDown: boolean) => void): void {
    const rub = ({ stageX, stageY }: TouchEvent) => {
      const { x, y } = this.ticket.stageToLocal(stageX, stageY);
      this.rub(x, y);
    };
    const finger = new Finger(area, rub, () => {
      this.lift();
      onTouch(false);
    });
    run.listen(area, TouchEvent.BEGIN, event => {
      finger.follow(event as TouchEvent);
      onTouch(true);
      rub(event as TouchEvent);
    });
    run.onEnd(() => finger.letGo());
  }
}
