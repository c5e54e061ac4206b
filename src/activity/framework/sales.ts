import { isOver } from '../../common/activity/ActivityVo';
import type { AnyActivity } from '../../common/activity/define';
import { type Offer, offerRow } from '../../common/offerRow';
import { closeSale, SOLD_OUT } from '../../common/product';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import type { RendererClass } from '../../engine';
import type { Skins } from '../../skins.gen';
import { type Button, type Fits, OVER_TEXT, type Row } from '../../ui';

// After its end an activity sells nothing. Earned rewards can still be claimed, and remaining tokens can be used up.

/** Disables the buy button if the activity is over, and returns whether it did. */
export function disableIfOver(activity: AnyActivity, button: Button): boolean {
  const over = isOver(activity.data);
  if (over) closeSale(button, OVER_TEXT);
  return over;
}

const sameGoods = (one: Offer, other?: Offer): boolean => JSON.stringify(one.reward) === JSON.stringify(other?.reward);

/** Returns an offer that ends with its activity, or at its own time. Free offers can still be claimed after the end. */
export function untilEnd<O extends Offer>(activity: AnyActivity, offer: O): O {
  const isFree = !offer.pid && !offer.price;
  const hasEnded = offer.ends?.hasRunOut || isOver(activity.data);
  /** Checks the offer again, because it may end while a question is open, and a new day may replace its goods. */
  const take = () => {
    if (!isFree && !activity.checkRunning()) return;
    const current = offer.current();
    if (current?.locked) ui.toast(App.tr(OVER_TEXT));
    else if (sameGoods(offer, current)) offer.take();
    else ui.toast(App.tr(SOLD_OUT));
  };
  const ends = offer.ends?.value && !hasEnded ? offer.ends : undefined;
  return { ...offer, ends, take, ...(hasEnded && { locked: !isFree && offer.left > 0 }) };
}

/** Returns the row class for offers made by `untilEnd`. */
export const saleRow = <N extends keyof Skins>(
  skin: N & Fits<Row<Offer>, N>,
  { texts, ...look }: Parameters<typeof offerRow<N>>[1],
): RendererClass => offerRow(skin, { ...look, texts: { locked: OVER_TEXT, ...texts } });
