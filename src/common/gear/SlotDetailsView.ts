import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import type { Scope } from '../../core/scope';
import { DialogView } from '../../ui';

/**
 * Details of a piece of gear. If opened for a slot, the view follows it: it shows the new piece after a change, and
 * closes when the slot is empty.
 */
export abstract class SlotDetailsView<P = any> extends DialogView {
  /** Events after which the slot may hold another piece, or the piece may have changed. */
  protected abstract readonly redrawOn: readonly EventName<any>[];
  readonly #drawn = this.scope.child();

  /** Returns the piece to show now. */
  protected abstract piece(): P | undefined;
  /** Draws the piece. Everything bound to `drawn` ends with the next drawing. */
  protected abstract draw(piece: P, drawn: Scope): void;

  /** Draws the piece now and after each event in `redrawOn`. Subclasses call it when `open` has set what to show. */
  protected follow(): void {
    this.scope.on([CommEvent.DAOJU_GX, ...this.redrawOn], this.refresh, this);
    this.refresh();
  }

  protected refresh(): void {
    const piece = this.piece();
    this.#drawn.clear();
    if (piece) this.draw(piece, this.#drawn);
    else this.scope.frames(1, this.closeSelf, this);
  }
}
