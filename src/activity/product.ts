import { App } from '../core/App';
import { handIns } from '../core/handin';
import type { Scope } from '../core/scope';
import type { Label } from '../engine';
import type { Button } from '../ui';

/** What is sold for money. */
interface Products {
  /** None for a product that the channel does not sell. */
  price(pid: number | string): number | undefined;
  buy(pid: number | string): unknown;
}

declare module '../core/handin' {
  interface HandIns {
    products?: Products[];
  }
}

export const priceOf = (pid: number | string): number | undefined => handIns.rows('products')[0]?.price(pid);

export const buyProduct = (pid: number | string): void => void handIns.rows('products')[0]?.buy(pid);

/**
 * Lets a button sell a product: the text takes its price, and without a price the button is off. What has to be asked or
 * tested first goes into `before`, which buys if all is well: `buy => ask(question, buy)`. A screen that draws its
 * button anew gives a part of its scope, emptied before.
 */
export function sellProduct(
  scope: Scope,
  button: Button,
  pid: number | string,
  text: number,
  before: (buy: () => void) => unknown = buy => buy(),
): void {
  const price = priceOf(pid);
  const sold = price !== undefined;
  button.label = sold ? App.tr(text, price) : '';
  button.enabled = sold;
  button.setBgGray(!sold);
  if (sold) scope.tap(button, () => void before(() => buyProduct(pid)));
}

/** The button of what is sold out; without a text its price stays there. */
export function closeSale(button: Button, text?: number): void {
  if (text) button.label = App.tr(text);
  button.enabled = false;
  button.setBgGray(true);
}

interface LimitTexts {
  /** On the button: its price, and that nothing is left. */
  price: number;
  soldOut?: number;
  /** Beside it: how often it can still be bought, and that it cannot. */
  left: number;
  none: number;
}

/** Lets a button sell a product so many more times, and says so beside it. */
export function sellLimited(
  scope: Scope,
  [button, note]: [Button, Label],
  { pid, left }: { pid: number | string; left: number },
  texts: LimitTexts,
  values: unknown[] = [left],
): void {
  sellProduct(scope, button, pid, texts.price);
  note.textFlow = App.tr2(left > 0 ? texts.left : texts.none, ...values);
  if (left <= 0) closeSale(button, texts.soldOut);
}
