import { type Canvas, type Context, canvas, hills, linear, radial, random, TURN } from './brush';
import { general } from './figures/figures';
import { lookOf } from './figures/looks';
import { LANDS, meadow, tree } from './landscape';
import type { Painters } from './painters';

const PIECES_PER_ROW = 4;
/** Width and height of a piece, in pixels. */
const PIECE_SIZE = 138;
const PICTURE_SIZE = PIECES_PER_ROW * PIECE_SIZE;
const HORIZON = PICTURE_SIZE * 0.5;

/** Draws three men who become brothers, under trees in bloom. */
function oath(c: Context): void {
  const next = random(31);
  c.fillStyle = linear(c, 0, 0, 0, HORIZON, [0, '#7fc4d8'], [0.6, '#c8ecd8'], [1, '#fff6dc']);
  c.fillRect(0, 0, PICTURE_SIZE, PICTURE_SIZE);
  c.fillStyle = radial(
    c,
    PICTURE_SIZE * 0.5,
    130,
    240,
    [0, '#fffbe0'],
    [0.3, 'rgba(255,246,200,.8)'],
    [1, 'rgba(255,246,200,0)'],
  );
  c.fillRect(0, 0, PICTURE_SIZE, PICTURE_SIZE);
  hills(c, PICTURE_SIZE, HORIZON + 40, 120, 4, 17, [104, 160, 128]);
  c.drawImage(
    canvas(PICTURE_SIZE, PICTURE_SIZE - HORIZON, ground =>
      meadow(ground, PICTURE_SIZE, PICTURE_SIZE - HORIZON, LANDS.spring, 5),
    ),
    0,
    HORIZON,
  );
  const bloom = { ...LANDS.spring, leaf: '#f29ab4', bloom: '#ffe3ea' };
  for (const [x, y, size] of [
    [30, 330, 190],
    [150, 300, 130],
    [400, 300, 130],
    [522, 330, 190],
    [276, 290, 110],
  ] as const)
    tree(c, x, y, size, bloom);
  for (const [name, x, y, size] of [
    ['关羽', 124, 500, 1.75],
    ['张飞', 428, 500, 1.75],
    ['刘备', 276, 526, 1.9],
  ] as const) {
    c.save();
    c.translate(x, y);
    c.scale(size, size);
    general(c, lookOf(name));
    c.restore();
  }
  for (let petal = 0; petal < 70; petal++) {
    c.fillStyle = `rgba(255,${170 + Math.round(next() * 50)},200,.85)`;
    c.beginPath();
    c.ellipse(next() * PICTURE_SIZE, next() * PICTURE_SIZE, 4, 2.4, next() * 3, 0, TURN);
    c.fill();
  }
}

/** Draws one side of a piece. Its knob is on either side of the line (1 or -1), or missing (0). */
function side(c: Context, direction: -1 | 0 | 1): void {
  const knob = direction * PIECE_SIZE * 0.2;
  c.moveTo(0, 0);
  c.lineTo(PIECE_SIZE * 0.4, 0);
  c.bezierCurveTo(PIECE_SIZE * 0.48, 0, PIECE_SIZE * 0.28, knob, PIECE_SIZE * 0.5, knob);
  c.bezierCurveTo(PIECE_SIZE * 0.72, knob, PIECE_SIZE * 0.52, 0, PIECE_SIZE * 0.6, 0);
  c.lineTo(PIECE_SIZE, 0);
}

/** Draws the edges of all pieces: dark lines with light on one side. */
function cutLines(c: Context): void {
  for (const [aside, colour] of [
    [1.5, 'rgba(255,255,255,.55)'],
    [0, 'rgba(60,30,16,.75)'],
  ] as const) {
    c.strokeStyle = colour;
    c.lineWidth = 2;
    for (let line = 0; line <= PIECES_PER_ROW; line++)
      for (let at = 0; at < PIECES_PER_ROW; at++)
        for (const upright of [false, true]) {
          c.save();
          c.translate(aside + (upright ? line : at) * PIECE_SIZE, aside + (upright ? at : line) * PIECE_SIZE);
          if (upright) c.rotate(Math.PI / 2);
          c.beginPath();
          side(c, line % PIECES_PER_ROW ? ((line + at) % 2 ? 1 : -1) : 0);
          c.stroke();
          c.restore();
        }
  }
}

let whole: Canvas | undefined;
const wholePicture = (): Canvas =>
  (whole ??= canvas(PICTURE_SIZE, PICTURE_SIZE, c => {
    oath(c);
    cutLines(c);
  }));

/** The picture in pieces, row by row. */
export const jigsawPictures: Painters = Object.fromEntries(
  Array.from({ length: PIECES_PER_ROW * PIECES_PER_ROW }, (_, index) => [
    `taoyuan_${index + 1}_png`,
    {
      size: [PIECE_SIZE, PIECE_SIZE],
      draw: c =>
        c.drawImage(
          wholePicture(),
          -(index % PIECES_PER_ROW) * PIECE_SIZE,
          -Math.floor(index / PIECES_PER_ROW) * PIECE_SIZE,
        ),
    },
  ]),
);
