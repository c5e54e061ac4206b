import type { Scope } from '../../../core/scope';
import type { Display, Label } from '../../../engine';
import { TWO_UNITS } from '../../../ui';
import { redpacket } from './activity';

/** Shows how long the shop's discounts last, or when they begin. Hides the container if there are none. */
export function showDiscountTime(
  scope: Scope,
  label: Label,
  texts: readonly [number, number],
  container: Display = label,
): void {
  const { scd, special } = redpacket.data;
  const text = texts[scd.k - 1];
  if (text) scope.countdown(label, special, { text, form: TWO_UNITS });
  container.visible = Boolean(text);
}
