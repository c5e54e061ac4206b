import type { Context } from '../brush';

/** A little scene that plays for ever, drawn around the point at which it is placed: for figures, their feet. */
export interface Scene {
  /** Left, top, width and height of what it may cover. */
  room: [x: number, y: number, w: number, h: number];
  frames: number;
  fps: number;
  /** From 0 to 1; the end joins the beginning. */
  draw: (c: Context, t: number) => void;
}

export const TURN = Math.PI * 2;
export const beat = (t: number, late = 0): number => Math.sin((t + late) * TURN);
