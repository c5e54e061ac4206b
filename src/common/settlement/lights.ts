import type { Scope } from '../../core/scope';
import type { Display } from '../../engine';

/** Duration, alpha and scale of a keyframe. The first one sets the initial state. */
type Step = [ms: number, alpha: number, scale: number];

/** Keyframes of seven rings that grow one after the other. Rings 3, 5 and 7 continue where 2, 4 and 6 end. */
const RINGS: Step[][] = [
  [
    [0, 0, 0.85],
    [450, 0.8, 1.025],
    [450, 0, 1.2],
    [100, 0, 1.2],
  ],
  [
    [0, 0, 0.85],
    [250, 0, 0.85],
    [450, 0.8, 1.025],
    [300, 0.24, 1.14],
  ],
  [
    [0, 0.24, 1.14],
    [170, 0, 1.2],
    [830, 0, 1.2],
  ],
  [
    [0, 0, 0.85],
    [500, 0, 0.85],
    [500, 0.8, 1.025],
  ],
  [
    [0, 0.8, 1.025],
    [400, 0, 1.2],
    [600, 0, 1.2],
  ],
  [
    [0, 0, 0.85],
    [750, 0, 0.85],
    [250, 0.44, 0.95],
  ],
  [
    [0, 0.44, 0.95],
    [200, 0.8, 1.025],
    [450, 0, 1.2],
    [350, 0, 1.2],
  ],
];

/** Animates the rings of light behind a success until the scope ends. */
export function animateRings(layers: readonly Display[], scope: Scope): void {
  for (const [index, layer] of layers.entries()) {
    const chain = scope.tween(layer, { loop: true });
    for (const [ms, alpha, scale] of RINGS[index]!) chain.to({ alpha, scaleX: scale, scaleY: scale }, ms);
  }
}
