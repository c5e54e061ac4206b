import { CommEvent } from '../../core/CommEvent';
import { LoginEvent } from '../../core/LoginEvent';
import { type DialogView, ItemConfig } from '../../ui';

/**
 * Closes a view after a reconnect if the number of an item has fallen while the view was open. Then the server probably
 * received the payment before the connection was lost, and another tap in this view would pay again. If nothing was
 * spent, the view stays open with the player's choice. A view that also stays open after a payment calls the returned
 * function when the reply has arrived.
 */
export function closeOnceSpent(view: DialogView, id: number): () => void {
  const count = () => ItemConfig.getItemCount(id);
  let highest = count();
  view.scope.on(CommEvent.DAOJU_GX, () => {
    highest = Math.max(highest, count());
  });
  view.scope.on(LoginEvent.LOGIN_END, () => {
    if (count() < highest) view.closeSelf();
  });
  return () => {
    highest = count();
  };
}
