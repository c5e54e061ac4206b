import { CommEvent } from '../../core/CommEvent';
import { type DialogView, ItemConfig } from '../../ui';

/**
 * Closes a window in which something is used or sold once the player has less of it. Where the answer was lost with the
 * line nobody has told him that it was done: from here it would be once more.
 */
export function closeOnceUsed(view: DialogView, id: number): void {
  const held = ItemConfig.getItemCount(id);
  view.scope.on(CommEvent.DAOJU_GX, () => {
    if (ItemConfig.getItemCount(id) < held) view.closeSelf();
  });
}
