import { ITEM_WINDOW, ItemMode } from '../../common/items/window';
import { type Cost, openSources, payAll, payFor } from '../../common/pay';
import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import type { Scope } from '../../core/scope';
import { type List, Rows, UIEvent } from '../../engine';
import { ColorUtils, type CostData, ItemConfig, ItemCostItemRenderer } from '../../ui';
import { HeroProxy } from '../HeroProxy';

/** Types of items that have sources: currencies and goods. */
const OBTAINABLE = [1, 3];
const ENOUGH = '#479000';

/** Returns a function that shows the sources of the first missing item. */
const showMissing = (price: readonly KV[]) => () => {
  const wanted = price.find(
    ({ k, v }) => ItemConfig.getItemCount(k) < v && OBTAINABLE.includes(ItemConfig.getItemData(k)?.type ?? 0),
  );
  if (wanted) openSources(wanted.k);
};

/** Pays for a level or a rank. */
export const payStep = (price: readonly KV[], pay: () => unknown): void => payAll(price, pay, showMissing(price));

/** Pays for a star, which also consumes generals. Their prices are the types and numbers of the chosen ones. */
export const payStar = (price: readonly KV[], generals: readonly Cost[], pay: () => unknown): void =>
  payFor([...price, ...generals], { lack: showMissing(price), refused: HeroProxy.inst().refusalWhileLocking, pay });

export const costColour = (enough: boolean): string => (enough ? ENOUGH : ColorUtils.hex2htm(ColorUtils._cc.lack));

/** Formats of a cost: only the price ({0}), or the amount that the player owns ({1}) and the price. */
const FORMS = {
  price: (colour: string) => `<font size=24 color=${colour}>{0}</font>`,
  stock: (colour: string) => `<font size=22><font color=${colour}>{1}</font>/{0}</font>`,
};

/** Fills a list with the items of a price. */
export function showCosts(list: List, price: readonly KV[], form: keyof typeof FORMS, held = ItemConfig.getItemCount) {
  list.renderer = ItemCostItemRenderer;
  list.rows = new Rows<CostData>(
    price.map(({ k, v }) => ({ k, v, own: held(k), format: FORMS[form](costColour(held(k) >= v)) })),
  );
}

/** Shows the details of an item when the player taps it in a list of costs. */
export function openDetailsOnTap(scope: Scope, list: List): void {
  scope.listen(list, UIEvent.ITEM_TAP, ({ data }) =>
    App.ViewMgr.open(ITEM_WINDOW, ItemMode.READ, ItemConfig.getItemData(data.item.k)),
  );
}
