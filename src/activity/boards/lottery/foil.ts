import type { Scope } from '../../../core/scope';
import { type Display, Finger, type Group, Shape, TouchEvent } from '../../../engine';

/** Radius of the finger, and size of the grid cells that count the scratched area. */
const [COIN, GRAIN] = [26, 13];
/** Share of the area that must be scratched before the ticket counts as read. */
const ENOUGH = 0.6;

/** Foil over a ticket that the player scratches off. */
export class Foil {
  readonly #holes = new Shape();
  readonly #bare = new Set<string>();
  #from?: { x: number; y: number };

  /** The ticket is above the foil, masked by the scratched holes. `read` is called when enough of it is visible. */
  constructor(
    run: Scope,
    private readonly ticket: Group,
    private readonly read: () => void,
  ) {
    const { x, y, parent } = ticket;
    ticket.mask = parent!.addChild(Object.assign(this.#holes, { x, y }));
    run.add(() => {
      ticket.mask = null;
      this.#holes.parent?.removeChild(this.#holes);
    });
  }

  /** Scratches a line from the last position to this one, in coordinates of the ticket. */
  rub(x: number, y: number): void {
    const { x: fromX, y: fromY } = this.#from ?? { x, y };
    const steps = Math.ceil(Math.hypot(x - fromX, y - fromY) / GRAIN) || 1;
    for (let step = 1; step <= steps; step++)
      this.#touch(fromX + ((x - fromX) * step) / steps, fromY + ((y - fromY) * step) / steps);
    this.#from = { x, y };
    const { width, height } = this.ticket;
    if (this.#bare.size * GRAIN ** 2 >= ENOUGH * width * height) this.read();
  }

  lift(): void {
    this.#from = undefined;
  }

  #touch(x: number, y: number): void {
    const { width, height } = this.ticket;
    const before = this.#bare.size;
    for (let u = GRAIN / 2; u < width; u += GRAIN)
      for (let v = GRAIN / 2; v < height; v += GRAIN) if (Math.hypot(u - x, v - y) < COIN) this.#bare.add(`${u} ${v}`);
    if (this.#bare.size > before) this.#holes.circle(x, y, COIN);
  }

  /** Lets the player scratch with a finger. `rubs` is called when the finger touches and when it leaves. */
  listen(run: Scope, area: Display, rubs: (isDown: boolean) => void): void {
    const rub = ({ stageX, stageY }: TouchEvent) => {
      const { x, y } = this.ticket.stageToLocal(stageX, stageY);
      this.rub(x, y);
    };
    const finger = new Finger(area, rub, () => {
      this.lift();
      rubs(false);
    });
    run.listen(area, TouchEvent.BEGIN, event => {
      finger.follow(event as TouchEvent);
      rubs(true);
      rub(event as TouchEvent);
    });
    run.add(() => finger.letGo());
  }
}
