import { CommEvent } from '../../core/CommEvent';
import { LoginEvent } from '../../core/LoginEvent';
import { type DialogView, ItemConfig } from '../../ui';

/**
 * Closes a view after a reconnect if the player has less of an item than earlier while the view was open. The payment
 * may have arrived before the connection was lost, and would be made again from this view. If nothing was spent, the
 * view stays open with the player's choice.
 */
export function closeOnceSpent(view: DialogView, id: number): void {
  const count = () => ItemConfig.getItemCount(id);
  let highest = count();
  view.scope.on(CommEvent.DAOJU_GX, () => {
    highest = Math.max(highest, count());
  });
  view.scope.on(LoginEvent.LOGIN_END, () => {
    if (count() < highest) view.closeSelf();
  });
}
