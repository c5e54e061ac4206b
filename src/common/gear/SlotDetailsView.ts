import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import type { Scope } from '../../core/scope';
import { DialogView } from '../../ui';

/**
 * A piece of gear in words. Opened on a slot it follows that slot: after a swap it shows the new piece, and it leaves when
 * nothing is worn there any more.
 */
export abstract class SlotDetailsView<P = any> extends DialogView {
  /** After these, and whenever holdings change, the slot may hold another piece, or the same one may have grown. */
  protected abstract readonly follows: readonly EventName<any>[];
  readonly #drawn = this.scope.child();

  /** The piece to show now. */
  protected abstract piece(): P | undefined;
  /** What it binds to `drawn` ends when it is drawn anew. */
  protected abstract draw(piece: P, drawn: Scope): void;

  /** Call it once `open` knows what it is about. */
  protected follow(): void {
    this.scope.on([CommEvent.DAOJU_GX, ...this.follows], this.refresh, this);
    this.refresh();
  }

  protected refresh(): void {
    const piece = this.piece();
    this.#drawn.clear();
    if (piece) this.draw(piece, this.#drawn);
    else this.scope.frames(1, this.closeSelf, this);
  }
}
