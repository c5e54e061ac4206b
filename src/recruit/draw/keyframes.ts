import type { Scope } from '../../core/scope';
import type { Display } from '../../engine';

/** Milliseconds, then scale (or one for each axis), opacity and turn; the first says how a part begins. */
export type Key = readonly [ms: number, scale: number | readonly [x: number, y: number], alpha: number, turn?: number];

const looks = ([, scale, alpha, turn]: Key) => {
  const [scaleX, scaleY] = typeof scale === 'number' ? [scale, scale] : scale;
  return { scaleX, scaleY, alpha, ...(turn !== undefined && { rotation: turn }) };
};

/** Moves a part from key to key; a loop begins again with its delay. */
export function animate(
  scope: Scope,
  part: Display,
  [first, ...keys]: readonly Key[],
  { loop = false, delay = 0 } = {},
): void {
  const chain = scope.tween(part, { loop });
  if (delay) chain.wait(delay);
  chain.set(looks(first!));
  for (const key of keys) chain.to(looks(key), key[0], 'sineInOut');
}
