import type { Scope } from '../core/scope';
import type { Display } from '../engine';

/** A keyframe: time since the one before in ms, scale (or x and y), alpha, rotation. The first is the initial state. */
export type Key = readonly [ms: number, scale: number | readonly [x: number, y: number], alpha: number, turn?: number];

const propertiesOf = ([, scale, alpha, turn]: Key) => {
  const [scaleX, scaleY] = typeof scale === 'number' ? [scale, scale] : scale;
  return { scaleX, scaleY, alpha, ...(turn !== undefined && { rotation: turn }) };
};

/** Animates a part along keyframes. A loop repeats the delay too. */
export function animate(
  scope: Scope,
  part: Display,
  [first, ...keys]: readonly Key[],
  { loop = false, delay = 0 } = {},
): void {
  const chain = scope.tween(part, { loop });
  if (delay) chain.wait(delay);
  chain.set(propertiesOf(first!));
  for (const key of keys) chain.to(propertiesOf(key), key[0], 'sineInOut');
}

const BREATH_MS = 800;
const TURN_MS = 24_000;

/** Makes a text pulse, such as "tap to continue". */
export function breathe(scope: Scope, words: Display): void {
  scope.tween(words, { loop: true }).to({ alpha: 0.4 }, BREATH_MS).to({ alpha: 1 }, BREATH_MS);
}

/** Turns the rays behind a celebrated item or general slowly. */
export function turnRays(scope: Scope, rays: Display): void {
  scope.tween(rays, { loop: true }).to({ rotation: 360 }, TURN_MS).set({ rotation: 0 });
}
