import type { Scope } from '../../../core/scope';
import type { Display, Label } from '../../../engine';
import { TWO_UNITS } from '../../../ui';
import { redpacket } from './activity';

/** For how long goods are still reduced, or when they will be: a text for each. Where nothing is special it is hidden. */
export function showSpecial(
  scope: Scope,
  label: Label,
  texts: readonly [number, number],
  whole: Display = label,
): void {
  const { scd, special } = redpacket.data;
  const text = texts[scd.k - 1];
  if (text) scope.countdown(label, special, { text, form: TWO_UNITS });
  whole.visible = Boolean(text);
}
