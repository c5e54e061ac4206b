import { type Context, TURN } from '../brush';

/**
 * An animation. The origin is the point at which the game places it, for figures the point between the feet.
 */
export interface Scene {
  /** Left, top, width and height of what it may cover. */
  area: [x: number, y: number, w: number, h: number];
  frames: number;
  fps: number;
  /** Draws the frame at `t`, from 0 to 1. In an endless animation, the end must lead back to the beginning. */
  draw: (c: Context, t: number) => void;
}

/** Returns a sine wave with one period from `t` 0 to 1. `phase` shifts it by a share of the period. */
export const sine = (t: number, phase = 0): number => Math.sin((t + phase) * TURN);
