import type { Draw } from './brush';

/** A picture: its size unless asked for another, how it is drawn, and how it is sliced in nine. */
export interface Painter {
  size: [number, number];
  draw: Draw;
  /** Distance of the slices from the edges: one for all, or left, top, right, bottom. */
  edge?: number | [number, number, number, number];
  /** A large picture's other names. */
  also?: string[];
  /** All that is kept of a large picture; other pictures show the rest. */
  part?: { x: number; y: number; width: number; height: number };
}

export type Painters = Record<string, Painter>;

/** Pictures whose names have a number, from 1 on. */
export const numbered = (count: number, make: (number: number) => [name: string, painter: Painter]): Painters =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => make(index + 1)));

export function slicesOf({ edge }: Painter, w: number, h: number): string | undefined {
  if (edge === undefined) return undefined;
  const [left, top, right, bottom] = typeof edge === 'number' ? [edge, edge, edge, edge] : edge;
  return [left, top, Math.max(1, w - left - right), Math.max(1, h - top - bottom)].join();
}
