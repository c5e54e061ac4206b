import { CommEvent } from '../../core/CommEvent';
import { LoginEvent } from '../../core/LoginEvent';
import { type DialogView, ItemConfig } from '../../ui';

/**
 * Over a lost line a window in which something is used, sold or paid with keeps what was chosen, unless the player comes back
 * with less of it: then it may be done already, and from here it would be once more.
 */
export function closeOnceSpent(view: DialogView, id: number): void {
  const count = () => ItemConfig.getItemCount(id);
  let most = count();
  view.scope.on(CommEvent.DAOJU_GX, () => {
    most = Math.max(most, count());
  });
  view.scope.on(LoginEvent.LOGIN_END, () => {
    if (count() < most) view.closeSelf();
  });
}
