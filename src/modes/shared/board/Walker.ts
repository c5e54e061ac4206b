import { Component, stopTweens, tween, UIEvent } from '../../../engine';
import type { BoardCell } from './Board';

/** Somebody who stands on a board, and goes from cell to cell. */
export class BoardWalker extends Component {
  /** The cell on which he stands; while he is under way, the last one. */
  pos = '';

  constructor() {
    super();
    this.wire(UIEvent.REMOVED, () => {
      stopTweens(this);
      this.pos = '';
    });
  }

  stand({ name, x, y }: BoardCell): void {
    stopTweens(this);
    Object.assign(this, { x, y, pos: name, visible: true });
  }

  /** Goes straight to a cell; to the one on which he stands he need not go, and never arrives. */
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
