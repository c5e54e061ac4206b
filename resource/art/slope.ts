import { type Context, linear, radial, random, shade, TURN } from './brush';
import { INK, roof } from './buildings';
import { drawAt, flag, SIDES } from './cityHalls';
import {
  banner,
  drawFarToNear,
  LANDS,
  type Land,
  meadow,
  path,
  rock,
  type StandingObject,
  tent,
  tree,
} from './landscape';
import type { Painter, Painters } from './painters';
import { LANES } from './places/spots';
import { bridge, onStage, PICTURE_AREA, river } from './scenes/lands';

/** The slope between two camps. Three roads lead down from gate to gate, and cross a river. */

const LAND: Land = { ...LANDS.spring, grass: '#8fb45e' };
const GOLDEN: Land = { ...LAND, leaf: '#d9a03c' };
const PAVED: Land = { ...LAND, earth: '#dcc696' };
const RIVER_Y = 590;
const ROAD_WIDTH = 96;

/** The enemy's camp at the top, and the player's own at the bottom. */
const CAMPS = [
  { foot: 296, cloth: '#a8301f', tile: '#a04a34' },
  { foot: 985, cloth: '#2f6a4a', tile: '#3f7f74' },
];

const nearRoad = (x: number, margin = 0): boolean => LANES.x.some(lane => Math.abs(x - lane) < ROAD_WIDTH / 2 + margin);

/** Draws a ledge, lit from above. The land below it is lower, and the roads lead across it. */
function ledge(c: Context, y: number, seed: number): void {
  const [left, , w] = PICTURE_AREA;
  const next = random(seed);
  const rim = (x: number) => y + Math.sin(x / 90 + seed) * 16 + Math.sin(x / 31) * 4;
  for (let x = left; x < left + w; x += 10) {
    if (nearRoad(x, 6)) continue;
    const depth = 20 + next() * 8;
    c.fillStyle = linear(
      c,
      0,
      rim(x),
      0,
      rim(x) + depth + 22,
      [0, '#a98f5c'],
      [0.45, '#7a6a42'],
      [0.5, 'rgba(50,60,20,.4)'],
      [1, 'rgba(50,60,20,0)'],
    );
    c.fillRect(x, rim(x), 11, depth + 22);
    c.fillStyle = shade(LAND.grass, 1.06 + next() * 0.12);
    c.beginPath();
    c.ellipse(x + 5, rim(x), 9, 6, 0, 0, TURN);
    c.fill();
  }
}

/** Draws stakes from edge to edge, with an opening at each road. */
function palisade(c: Context, foot: number): void {
  const [left, , w] = PICTURE_AREA;
  c.strokeStyle = INK;
  c.lineWidth = 1.8;
  c.fillStyle = 'rgba(40,30,16,.3)';
  c.fillRect(left, foot - 3, w, 9);
  for (let x = left, index = 0; x < left + w; x += 15, index++) {
    if (nearRoad(x + 7, 8)) continue;
    const top = foot - 50 - ((index * 7) % 5) * 2;
    c.beginPath();
    c.moveTo(x, foot);
    c.lineTo(x, top + 10);
    c.lineTo(x + 7.5, top);
    c.lineTo(x + 15, top + 10);
    c.lineTo(x + 15, foot);
    c.closePath();
    c.fillStyle = linear(c, x, 0, x + 15, 0, [0, '#c79a64'], [1, shade('#8a5f38', 0.9 + ((index * 3) % 4) * 0.07)]);
    c.fill();
    c.stroke();
  }
}

/** Draws a gate over a road: two posts under a roof, with the camp's flags. */
function gate(c: Context, cloth: string, tile: string): void {
  c.strokeStyle = INK;
  c.lineWidth = 2;
  c.fillStyle = 'rgba(40,30,16,.3)';
  c.beginPath();
  c.ellipse(0, 4, 74, 9, 0, 0, TURN);
  c.fill();
  c.fillStyle = linear(c, 0, -72, 0, 0, [0, 'rgba(30,16,8,.62)'], [1, 'rgba(30,16,8,0)']);
  c.fillRect(-46, -72, 92, 72);
  for (const side of SIDES) {
    c.fillStyle = linear(c, side * 52 - 9, 0, side * 52 + 9, 0, [0, '#b5452e'], [1, '#6f2417']);
    c.fillRect(side * 52 - 9, -84, 18, 86);
    c.strokeRect(side * 52 - 9, -84, 18, 86);
    c.fillStyle = '#d9c79c';
    c.fillRect(side * 52 - 12, -8, 24, 11);
    c.strokeRect(side * 52 - 12, -8, 24, 11);
  }
  c.fillStyle = linear(c, 0, -86, 0, -68, [0, '#d8a860'], [1, '#8a5a34']);
  c.fillRect(-66, -86, 132, 16);
  c.strokeRect(-66, -86, 132, 16);
  drawAt(c, 0, 0, c => roof(c, -86, { eaves: 84, ridge: 46, rise: 34, color: tile }));
  for (const side of SIDES) flag(c, side * 84 - 4, 4, 96, cloth);
}

const ROWS = 5;

/** Draws tents in rows behind the stakes, on the side away from the enemy. */
function camp(c: Context, { foot, cloth, tile }: (typeof CAMPS)[number]): void {
  const away = foot < RIVER_Y ? -1 : 1;
  const next = random(foot);
  const things = Array.from({ length: ROWS * 8 }, (_, index): StandingObject => {
    const [row, column] = [Math.floor(index / 8), index % 8];
    const x = [-62, 32, 226, 282, 438, 494, 688, 782][column]! + next() * 12;
    const y = foot + away * (row * 92 + 64) + away * (column % 2) * 30;
    const kind = next();
    if (kind > 0.82) return [y, () => tree(c, x, y, 52, LAND)];
    return [y, () => (kind > 0.7 ? banner(c, x, y, 62, cloth, '') : tent(c, x, y, 58, cloth))];
  });
  const wall: StandingObject[] = [
    [foot, () => palisade(c, foot)],
    ...LANES.x.map((x): StandingObject => [foot + 1, () => drawAt(c, x, foot, c => gate(c, cloth, tile))]),
  ];
  drawFarToNear([...things, ...wall]);
}

function woods(c: Context): void {
  const [left, , w] = PICTURE_AREA;
  const next = random(31);
  const things = Array.from({ length: 130 }, () => {
    const [x, y, kind, size] = [left + next() * w, 330 + next() * 540, next(), next()];
    return { x, y, kind, size };
  });
  for (const { x, y, kind, size } of things.sort((a, b) => a.y - b.y)) {
    if (nearRoad(x, 26) || Math.abs(y - 20 - RIVER_Y) < 92) continue;
    if (kind > 0.8) rock(c, x, y, 22 + size * 18, LAND);
    else tree(c, x, y, 40 + size * 22, kind > 0.66 ? GOLDEN : LAND);
  }
}

/** Draws evening light from above, and shade behind bars and buttons. */
function light(c: Context): void {
  const [left, top, w, h] = PICTURE_AREA;
  c.save();
  c.globalCompositeOperation = 'soft-light';
  c.fillStyle = linear(
    c,
    0,
    top,
    0,
    top + h,
    [0, 'rgba(255,226,150,.55)'],
    [0.6, 'rgba(255,226,150,0)'],
    [1, '#28325a80'],
  );
  c.fillRect(left, top, w, h);
  c.restore();
  c.fillStyle = radial(c, 360, 250, 420, [0, 'rgba(255,240,200,.28)'], [1, 'rgba(255,240,200,0)']);
  c.fillRect(left, top, w, 700);
  for (const [from, to] of [
    [170, 0],
    [1020, 1150],
  ] as const) {
    c.fillStyle = linear(c, 0, from, 0, to, [0, 'rgba(24,14,10,0)'], [1, 'rgba(24,14,10,.4)']);
    c.fillRect(left, Math.min(from, to > from ? from : top), w, h);
  }
}

/** Paints a camp on the evening after the battle. Its middle is dark enough for text. */
const evening = (cloth: string, sky: [string, string]): Painter => ({
  size: [612, 150],
  draw(c, w, h) {
    c.beginPath();
    c.roundRect(0, 0, w, h, 14);
    c.clip();
    c.fillStyle = linear(c, 0, 0, 0, h, [0, sky[0]], [1, sky[1]]);
    c.fillRect(0, 0, w, h);
    c.fillStyle = radial(c, w / 2, h * 0.4, w * 0.4, [0, 'rgba(255,220,150,.45)'], [1, 'rgba(255,220,150,0)']);
    c.fillRect(0, 0, w, h);
    for (const side of SIDES) {
      banner(c, w / 2 + side * 132, h - 22, 74, cloth, '');
      for (const [x, size] of [
        [258, 46],
        [168, 52],
        [212, 64],
      ] as const)
        tent(c, w / 2 + side * x, h - 12, size, cloth);
    }
    c.fillStyle = linear(c, 0, h * 0.5, 0, h, [0, 'rgba(30,16,12,0)'], [1, 'rgba(30,16,12,.7)']);
    c.fillRect(0, 0, w, h);
  },
});

export const slopePictures: Painters = {
  jzcbp_img_slqz_png: evening('#a8301f', ['#5a2436', '#d9803a']),
  jzcbp_img_sbqz_png: evening('#5d6a78', ['#2c3648', '#7d8894']),
  jzcbp_bg_changban_jpg: onStage(c => {
    const [left, top, w, h] = PICTURE_AREA;
    drawAt(c, left, top, c => meadow(c, w, h, LAND, 29));
    for (const [index, y] of [372, 470, 712, 806].entries()) ledge(c, y, index + 3);
    for (const x of LANES.x) {
      const lane: [number, number][] = [
        [x, top - 60],
        [x, top + h + 60],
      ];
      path(c, lane, ROAD_WIDTH + 10, { ...PAVED, earth: '#b49d6c' });
      path(c, lane, ROAD_WIDTH, PAVED);
    }
    river(c, RIVER_Y, 'spring');
    for (const x of LANES.x) bridge(c, x, RIVER_Y, ROAD_WIDTH + 6, 178);
    woods(c);
    for (const side of CAMPS) camp(c, side);
    light(c);
  }),
};
