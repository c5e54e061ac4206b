import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { contributions } from '../../core/contributions';
import { event } from '../../core/EventMgr';
import type { Scope } from '../../core/scope';
import { SHOP_WINDOW } from '../../core/views/screens';
import { type Button, type CommonLabelImage, ItemConfig, StringUtils } from '../../ui';
import { JuXianGeConfig } from '../JuXianGeConfig';

const SHOP_CHANGERED = event('SHOP_CHANGERED');

/** Shows the owned amount of items in labels, and updates them. A tap shows the item's details. */
export function showHoldings(scope: Scope, items: readonly (readonly [CommonLabelImage, id: number])[]): void {
  const draw = () => {
    for (const [label, id] of items)
      label.data = { id, text: StringUtils.getResourcesStr(ItemConfig.getItemCount(id)) };
  };
  for (const [label] of items) scope.tap(label, label.tapEvent, label);
  scope.on(CommEvent.DAOJU_GX, draw);
  draw();
}

/** Opens the shop for the items that drafts give. Its red dot is contributed under "shop" and its number. */
export function leadToShop(scope: Scope, button: Button): void {
  const [entrance, shop] = JuXianGeConfig.shop;
  const updateDot = () => button.setRedPoint(contributions.isRed(`shop${shop}`));
  scope.tap(button, () => void App.ViewMgr.open(SHOP_WINDOW, entrance, shop));
  scope.on(SHOP_CHANGERED, updateDot);
  updateDot();
}
