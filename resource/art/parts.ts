import { Path2D } from '@napi-rs/canvas';
import { type Context, linear, TURN } from './brush';

/** Colour of the edge around all shapes of a figure. */
export const INK = '#24150d';
type Fill = string | ReturnType<typeof linear>;

/** Fills and outlines the path that `trace` adds. */
export function part(c: Context, fill: Fill, trace: () => void, width = 2.6): void {
  c.beginPath();
  trace();
  c.closePath();
  c.fillStyle = fill;
  c.fill();
  c.lineWidth = width;
  c.lineJoin = 'round';
  c.strokeStyle = INK;
  c.stroke();
}

const outlines = new Map<string, Path2D>();

function outline(path: string): Path2D {
  const known = outlines.get(path) ?? new Path2D(path);
  outlines.set(path, known);
  return known;
}

/** Draws a shape whose outline is an SVG path. */
export function shape(c: Context, fill: Fill, path: string, width = 2.2): void {
  c.fillStyle = fill;
  c.fill(outline(path));
  line(c, INK, path, width);
}

/** Draws a line along an SVG path. */
export function line(c: Context, colour: string, path: string, width = 2): void {
  c.lineWidth = width;
  c.lineCap = c.lineJoin = 'round';
  c.strokeStyle = colour;
  c.stroke(outline(path));
}

export const disc = (c: Context, fill: Fill, x: number, y: number, r: number, width = 2): void =>
  part(c, fill, () => c.arc(x, y, r, 0, TURN), width);

/** Draws something on the right, and mirrored on the left. */
export function paired(c: Context, draw: () => void): void {
  for (const side of [1, -1]) {
    c.save();
    c.scale(side, 1);
    draw();
    c.restore();
  }
}

/** Draws fur, clouds or curls: balls that merge into one shape. */
export function fluff(c: Context, fill: Fill, balls: readonly (readonly [x: number, y: number, r: number])[]): void {
  for (const [colour, rim] of [[INK, 2] as const, [fill, 0] as const]) {
    c.fillStyle = colour;
    for (const [x, y, r] of balls) {
      c.beginPath();
      c.arc(x, y, r + rim, 0, TURN);
      c.fill();
    }
  }
}

/** Returns a vertical gradient between two colours. */
export const vertical = (c: Context, y0: number, y1: number, a: string, b: string) =>
  linear(c, 0, y0, 0, y1, [0, a], [1, b]);
