import { type Canvas, canvas, type Draw } from './brush';
import type { Painter, Painters } from './painters';

interface Tiled {
  width: number;
  height: number;
  draw: Draw;
  ending?: 'jpg' | 'png';
  /** Other names of the same picture. */
  also?: string[];
}

/** Cuts a picture for wide stages into nine tiles. Their names are like "90001_0_2_jpg", with row and column. */
export function inTiles(name: string, { width, height, draw, ending = 'jpg', also = [] }: Tiled): Painters {
  const [w, h] = [Math.ceil(width / 3), Math.ceil(height / 3)];
  let whole: Canvas | undefined;
  const tile = (row: number, column: number): [string, Painter] => {
    const suffix = `_${row}_${column}_${ending}`;
    const cut: Draw = c => {
      whole ??= canvas(width, height, draw);
      c.drawImage(whole, -column * w, -row * h);
    };
    return [name + suffix, { size: [w, h], draw: cut, also: also.map(other => other + suffix) }];
  };
  return Object.fromEntries([0, 1, 2].flatMap(row => [0, 1, 2].map(column => tile(row, column))));
}
