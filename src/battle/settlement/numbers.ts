import type { Scope } from '../../core/scope';

const ROLL_MS = 600;

/** Counts from one number to another. If `from` is not a number, `to` appears at once. */
export function roll(scope: Scope, from: number, to: number, show: (value: number) => void): void {
  const counter = { value: Number.isFinite(from) ? from : to };
  const step = () => show(Math.round(counter.value));
  step();
  if (counter.value !== to) scope.tween(counter, { onStep: step }).to({ value: to }, ROLL_MS, 'sineInOut');
}
