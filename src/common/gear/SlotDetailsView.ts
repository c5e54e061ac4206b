import type { EventName } from '../../core/EventMgr';
import { DialogView } from '../../ui';

/**
 * A piece of gear in words. Opened on a slot it follows that slot: after a swap it shows the new piece, and it leaves when
 * nothing is worn there any more.
 */
export abstract class SlotDetailsView<P = any> extends DialogView {
  /** After these the slot may hold another piece, or the same one may have grown. */
  protected abstract readonly follows: readonly EventName<any>[];

  /** The piece to show now. */
  protected abstract piece(): P | undefined;
  protected abstract draw(piece: P): void;

  /** Call it once `open` knows what it is about. */
  protected follow(): void {
    this.scope.on(this.follows, this.refresh, this);
    this.refresh();
  }

  protected refresh(): void {
    const piece = this.piece();
    if (piece) this.draw(piece);
    else this.scope.frames(1, this.closeSelf, this);
  }
}
