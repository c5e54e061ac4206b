import { Component, stopTweens, tween, UIEvent } from '../../../engine';
import type { BoardCell } from './Board';

/** Figure that stands on a board and moves from cell to cell. */
export class BoardWalker extends Component {
  /** Name of the figure's cell. It changes at the end of a step. */
  pos = '';

  constructor() {
    super();
    this.onPermanent(UIEvent.REMOVED, () => {
      stopTweens(this);
      this.pos = '';
    });
  }

  stand({ name, x, y }: BoardCell): void {
    stopTweens(this);
    Object.assign(this, { x, y, pos: name, visible: true });
  }

  /** Moves straight to a cell. If the figure already stands there, nothing happens, and `arrived` is not called. */
  step({ name, x, y }: BoardCell, ms: number, arrived?: () => void): void {
    if (name === this.pos) return;
    stopTweens(this);
    tween(this)
      .to({ x, y }, ms)
      .call(() => {
        this.pos = name;
        arrived?.();
      });
  }
}
