import type { Scope } from '../../core/scope';
import type { Display } from '../../engine';

/** What a layer reaches after so many milliseconds; the first sets the start. */
type Step = [ms: number, alpha: number, scale: number];

/** Seven rings that swell one after the other; rings 2 and 3, 4 and 5, 6 and 7 go on where the other ends. */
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

/** Light that swells behind a success for as long as the scope lasts. */
export function swell(layers: readonly Display[], scope: Scope): void {
  for (const [index, layer] of layers.entries()) {
    const chain = scope.tween(layer, { loop: true });
    for (const [ms, alpha, scale] of RINGS[index]!) chain.to({ alpha, scaleX: scale, scaleY: scale }, ms);
  }
}
