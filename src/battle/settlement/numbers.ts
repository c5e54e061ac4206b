import type { Scope } from '../../core/scope';

const ROLL_MS = 600;

/** Lets a number run from one value to another; what is not a number stands at once. */
export function roll(scope: Scope, from: number, to: number, show: (value: number) => void): void {
  const counter = { value: Number.isFinite(from) ? from : to };
  const step = () => show(Math.round(counter.value));
  step();
  if (counter.value !== to) scope.tween(counter, { onStep: step }).to({ value: to }, ROLL_MS, 'sineInOut');
}
