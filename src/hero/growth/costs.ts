import { leadToRecharge } from '../../common';
import { App } from '../../core/App';
import type { KV } from '../../core/GameUtils';
import type { Scope } from '../../core/scope';
import { type List, Rows, stage, UIEvent } from '../../engine';
import { ColorUtils, type CostData, ItemConfig, ItemCostItemRenderer } from '../../ui';

const LACK_VIEW = 30132;
const DETAILS_VIEW = 41301;
const READ_ONLY = 5;
/** Kinds of items that can be had somewhere: currencies and goods. */
const OBTAINABLE = [1, 3];
const ENOUGH = '#479000';

type WayOut = (missing: KV[]) => void;

/** Where a player goes who lacks something for a step. */
export const WAYS_OUT = {
  /** To the first thing that can be had somewhere. */
  goods(missing) {
    const found = missing.find(({ k }) => OBTAINABLE.includes(ItemConfig.getItemData(k)?.type ?? 0));
    if (found) App.ViewMgr.open(LACK_VIEW, found.k);
  },
  /** To the first thing, whatever it is. */
  any: ([first]) => void App.ViewMgr.open(LACK_VIEW, first!.k),
  /** For gold the player is asked to recharge. */
  recharge: ([first]) => leadToRecharge(first!.k),
} satisfies Record<string, WayOut>;

/** Whether all of a price is there; who is short is led to what he lacks, unless a double tap has just spent it. */
export function covered(price: readonly KV[], wayOut: keyof typeof WAYS_OUT): boolean {
  const missing = price.filter(({ k, v }) => ItemConfig.getItemCount(k) < v);
  if (missing.length && !stage.touches.again) WAYS_OUT[wayOut](missing);
  return !missing.length;
}

export const costColour = (enough: boolean): string => (enough ? ENOUGH : ColorUtils.hex2htm(ColorUtils._cc.lack));

/** What a line of costs says: the price alone, or what there is of it as well. */
const FORMS = {
  price: (colour: string) => `<font size=24 color=${colour}>{0}</font>`,
  stock: (colour: string) => `<font size=22><font color=${colour}>{1}</font>/{0}</font>`,
};

/** Fills a list with the lines of a price; a tap on one tells what it is. */
export function showCosts(list: List, price: readonly KV[], form: keyof typeof FORMS, held = ItemConfig.getItemCount) {
  list.renderer = ItemCostItemRenderer;
  list.rows = new Rows<CostData>(
    price.map(({ k, v }) => ({ k, v, own: held(k), format: FORMS[form](costColour(held(k) >= v)) })),
  );
}

export function explainCosts(scope: Scope, list: List): void {
  scope.listen(list, UIEvent.ITEM_TAP, ({ data }) =>
    App.ViewMgr.open(DETAILS_VIEW, READ_ONLY, ItemConfig.getItemData(data.item.k)),
  );
}
