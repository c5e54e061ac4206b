import { type Context, icon, linear, radial, roundRect, shade } from './brush';
import { INK } from './buildings';
import { drawAt, highRes } from './cityHalls';
import { LANDS, type Land, tree } from './landscape';
import type { Painter, Painters } from './painters';
import { CELL } from './places/spots';
import { propOf } from './props';

/** Draws the plain ground of a cell. */
const plate = (c: Context, land: Land, light: number): void => {
  roundRect(c, 2, 2, CELL - 4, CELL - 4, 8);
  c.fillStyle = linear(c, 0, 0, 0, CELL, [0, shade(land.earth, light * 1.2)], [1, shade(land.earth, light)]);
  c.fill();
  c.strokeStyle = `${shade(land.earth, 0.55)}a0`;
  c.lineWidth = 2;
  c.stroke();
};

/** Draws a blocked cell: trees, or stone blocks in "desert" and "dusk", which differ only in their colour. */
function wall(c: Context, name: string, land: Land): void {
  if (name !== 'desert' && name !== 'dusk') {
    plate(c, { ...land, earth: land.grass }, 0.92);
    for (const [x, y] of [
      [21, 50],
      [52, 53],
      [36, 67],
    ] as const)
      tree(c, x, y, 38, land);
    return;
  }
  const stone = name === 'dusk' ? '#6a6488' : '#d8b07a';
  roundRect(c, 1, 1, CELL - 2, CELL - 2, 6);
  const colours: [number, string][] = [
    [0, shade(stone, 1.3)],
    [0.56, stone],
    [0.57, shade(stone, 0.7)],
    [1, shade(stone, 0.5)],
  ];
  c.fillStyle = linear(c, 0, 0, 0, CELL, ...colours);
  c.fill();
  c.lineWidth = 2.4;
  c.strokeStyle = INK;
  c.stroke();
  c.lineWidth = 1.4;
  c.strokeStyle = 'rgba(30,18,24,.5)';
  c.beginPath();
  for (const [x0, y0, x1, y1] of [
    [2, 56, 70, 56],
    [24, 42, 24, 56],
    [50, 42, 50, 56],
    [37, 56, 37, 70],
  ] as const) {
    c.moveTo(x0, y0);
    c.lineTo(x1, y1);
  }
  c.stroke();
}

/** Draws a cell that the player has not discovered. */
function hidden(c: Context, land: Land): void {
  plate(c, land, 0.5);
  c.fillStyle = radial(c, CELL / 2, CELL / 2, 40, [0, 'rgba(214,222,238,.5)'], [1, 'rgba(170,180,206,.16)']);
  c.fillRect(4, 4, CELL - 8, CELL - 8);
  icon(c, 'fog', 20, 20, 32, { fill: 'rgba(255,255,255,.42)' });
}

/** Functions that draw a cell: free, visited, blocked or undiscovered. */
const GROUNDS = {
  open: (c: Context, name: string) => plate(c, LANDS[name as keyof typeof LANDS], 1.16),
  trodden: (c: Context, name: string) => plate(c, LANDS[name as keyof typeof LANDS], 0.84),
  wall: (c: Context, name: string) => wall(c, name, LANDS[name as keyof typeof LANDS]),
  hidden: (c: Context, name: string) => hidden(c, LANDS[name as keyof typeof LANDS]),
};

const tile = (land: keyof typeof LANDS, ground: keyof typeof GROUNDS): Painter =>
  highRes(CELL, CELL, c => GROUNDS[ground](c, land));

/** Paints an object on a cell, such as "chest" or "gate", without the ground. */
export const onTile = (prop: string, size = CELL): Painter =>
  highRes(size, size, c => drawAt(c, size / 2, size * 0.88, propOf(prop), (0.5 * size) / CELL));

/** Cells by land and ground, such as "cell_dusk_wall_png". */
export const boardPictures: Painters = Object.fromEntries(
  Object.keys(LANDS).flatMap(land =>
    Object.keys(GROUNDS).map(ground => [
      `cell_${land}_${ground}_png`,
      tile(land as keyof typeof LANDS, ground as keyof typeof GROUNDS),
    ]),
  ),
);
