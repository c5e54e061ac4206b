import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { CommEvent } from '../../core/CommEvent';
import { LoginEvent } from '../../core/LoginEvent';
import { type DialogView, ItemConfig } from '../../ui';

/** How many replies had been lost by the end of the last login. */
let lostBefore = 0;
App.EventMgr.on(LoginEvent.LOGIN_END, async () => {
  // The open views compare first.
  await Promise.resolve();
  lostBefore = BaseProxy.lostReplies;
});

/**
 * Closes a view after a reconnect if a reply was lost since the last login, and the number of an item has fallen. Then
 * the server probably received the payment before the connection was lost, and another tap in this view would pay again.
 * If nothing was spent, the view stays open with the player's choice.
 */
export function closeOnceSpent(view: DialogView, id: number): void {
  const count = () => ItemConfig.getItemCount(id);
  let highest = count();
  view.scope.on(CommEvent.DAOJU_GX, () => {
    highest = Math.max(highest, count());
  });
  view.scope.on(LoginEvent.LOGIN_END, () => {
    if (BaseProxy.lostReplies > lostBefore && count() < highest) view.closeSelf();
  });
}
