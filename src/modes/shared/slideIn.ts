import type { Scope } from '../../core/scope';
import { type Display, stopTweens } from '../../engine';

/** Slides a panel in from the left. Returns a function that slides it out, which does nothing while the panel moves. */
export function slideIn(scope: Scope, panel: Display, { width, ms }: { width: number; ms: number }) {
  let isMoving = false;
  const slide = (left: number, done?: () => void) => {
    stopTweens(panel);
    isMoving = true;
    scope
      .tween(panel)
      .to({ left }, ms)
      .call(() => {
        isMoving = false;
        done?.();
      });
  };
  panel.left = -width;
  slide(0);
  return (hidden: () => void): void => {
    if (!isMoving) slide(-width, hidden);
  };
}
