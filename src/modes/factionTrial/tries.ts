import { ask } from '../../common';
import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import { pairs, priceAfter } from '../../core/kv';
import { ui } from '../../core/ui';
import { JumpUtils, PRIVILEGES_JUMP } from '../../ui';
import { campTrial, triesForSale } from './mode';

/** Opens the window in which the player buys tries. */
function offer(): void {
  // Tries bought today, and days left of the privilege card.
  const { bft, days } = campTrial.data;
  const max = triesForSale();
  const txt = App.tr(days > 0 ? 6268 : 6275, max);
  const { k: costid } = priceAfter(pairs(setting('practice_init', 'price')), bft);
  App.ViewMgr.open(ITEM_WINDOW, ItemMode.BUY_TRIES, { max, tip: App.tr(6267), txt, costid });
}

export function buyTries(): void {
  if (triesForSale()) offer();
  else ui.toast(App.tr(6269));
}

/** Calls an action that costs a try. Without one left, the player is offered more. */
export function useTry(act: () => void): void {
  if (campTrial.data.ct > 0) act();
  else if (triesForSale()) offer();
  else if (campTrial.data.days > 0) ui.toast(App.tr(6270));
  else ask(App.tr(6276), () => void JumpUtils.jumpToView(PRIVILEGES_JUMP));
}
