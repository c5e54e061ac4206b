import { BaseProxy } from '../../core/BaseProxy';
import { CommEvent } from '../../core/CommEvent';
import { LoginEvent } from '../../core/LoginEvent';
import { type DialogView, ItemConfig } from '../../ui';

/**
 * Closes a view after a reconnect if a reply was lost while the view was open, and the number of an item has fallen. Then
 * the server probably received the payment before the connection was lost, and another tap in this view would pay again.
 * If nothing was spent, the view stays open with the player's choice.
 */
export function closeOnceSpent(view: DialogView, id: number): void {
  const count = () => ItemConfig.getItemCount(id);
  const { lostReplies } = BaseProxy;
  let highest = count();
  view.scope.on(CommEvent.DAOJU_GX, () => {
    highest = Math.max(highest, count());
  });
  view.scope.on(LoginEvent.LOGIN_END, () => {
    if (BaseProxy.lostReplies > lostReplies && count() < highest) view.closeSelf();
  });
}
