import type { Draw } from './brush';

/** Describes a picture: its default size, a function that draws it, and its nine-slice grid. */
export interface Painter {
  size: [number, number];
  draw: Draw;
  /** Distance of the slices from the edges: one for all, or left, top, right, bottom. */
  edge?: number | [number, number, number, number];
  /** Other names of a large picture. */
  also?: string[];
  /** The area of a large picture that is saved. The rest stays empty, because other pictures cover it. */
  part?: { x: number; y: number; width: number; height: number };
}

export type Painters = Record<string, Painter>;

/** Creates pictures whose names contain a number, starting with 1. */
export const numbered = (count: number, make: (number: number) => [name: string, painter: Painter]): Painters =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => make(index + 1)));

/** Returns the middle of a picture's nine-slice grid as "x,y,width,height", or `undefined` if it has none. */
export function slicesOf({ edge }: Painter, w: number, h: number): string | undefined {
  if (edge === undefined) return undefined;
  const [left, top, right, bottom] = typeof edge === 'number' ? [edge, edge, edge, edge] : edge;
  return [left, top, Math.max(1, w - left - right), Math.max(1, h - top - bottom)].join();
}
