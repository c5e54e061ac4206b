import { isOver } from '../../common/activity/ActivityVo';
import type { AnyActivity } from '../../common/activity/define';
import { type Offer, offerRow } from '../../common/offerRow';
import { closeSale } from '../../common/product';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import type { RendererClass } from '../../engine';
import type { Skins } from '../../skins.gen';
import { type Button, OVER } from '../../ui';

const SOLD_OUT = 1110;

// What is over sells nothing more. What was earned can still be fetched, and what is left of its things used up.

/** Closes the button of a sale that has ended with its activity; answers whether it did. */
export function closedByEnd(activity: AnyActivity, button: Button): boolean {
  const over = isOver(activity.data);
  if (over) closeSale(button, OVER);
  return over;
}

const sameGoods = (one: Offer, other?: Offer): boolean => JSON.stringify(one.reward) === JSON.stringify(other?.reward);

/** An offer that ends with its activity, or by its own time; what costs nothing can still be fetched then. */
export function untilEnd<O extends Offer>(activity: AnyActivity, offer: O): O {
  const isFree = !offer.pid && !offer.price;
  const hasEnded = offer.ends?.hasRunOut || isOver(activity.data);
  /** It may end while the player is asked, and a new day may put other goods in its place. */
  const take = () => {
    if (!isFree && !activity.checkRunning()) return;
    const now = offer.now();
    if (now?.locked) ui.toast(App.tr(OVER));
    else if (sameGoods(offer, now)) offer.take();
    else ui.toast(App.tr(SOLD_OUT));
  };
  const ends = offer.ends?.value && !hasEnded ? offer.ends : undefined;
  return { ...offer, ends, take, ...(hasEnded && { locked: !isFree && offer.left > 0 }) };
}

/** A row for such an offer. */
export const saleRow = <N extends keyof Skins>(
  skin: N,
  { texts, ...look }: Parameters<typeof offerRow<N>>[1],
): RendererClass => offerRow(skin, { ...look, texts: { locked: OVER, ...texts } });
