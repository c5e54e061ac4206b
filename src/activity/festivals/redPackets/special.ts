import type { Scope } from '../../../core/scope';
import type { Display, Label } from '../../../engine';
import { TWO_UNITS } from '../../../ui';
import { redpacket } from './activity';

/**
 * Shows how long goods are still discounted, or when they will be, each with its own text. Hidden if there is no
 * special state.
 */
export function showSpecial(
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
