import { type Display, isTweening, stopTweens, tween } from '../../engine';

/** A scroll position within the content: `most` is how far it reaches beyond the window. */
export const within = (position: number, most: number): number => Math.max(0, Math.min(position, most));

const PULSE_LOW = 0.25;
const PULSE_MS = 700;

/** An arrow breathes where more lies behind it; one that does already just goes on. */
export function pulse(arrow: Display, on: boolean): void {
  if (on === isTweening(arrow)) return;
  stopTweens(arrow);
  arrow.alpha = on ? PULSE_LOW : 1;
  if (on) tween(arrow, { loop: true }).to({ alpha: 1 }, PULSE_MS).to({ alpha: PULSE_LOW }, PULSE_MS);
}
