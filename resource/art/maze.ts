import { onTile } from './boards';
import { type Context, radial, roundRect, TURN } from './brush';
import { drawAt, highRes } from './cityHalls';
import { general } from './figures/figures';
import { lookOf } from './figures/looks';
import type { Painters } from './painters';

const CELL = 80;
const LIGHT_SIZE = 220;

/** Paints a light that fades from its middle. */
const shine = (inner: string, outer: string) =>
  highRes(LIGHT_SIZE, LIGHT_SIZE, c => {
    const r = LIGHT_SIZE / 2;
    c.fillStyle = radial(c, r, r, r, [0, inner], [0.45, outer], [1, `${outer.slice(0, 7)}00`]);
    c.fillRect(0, 0, LIGHT_SIZE, LIGHT_SIZE);
  });

const circle = (c: Context, r: number, width: number, colour: string) => {
  c.beginPath();
  c.arc(LIGHT_SIZE / 2, LIGHT_SIZE / 2, r, 0, TURN);
  c.lineWidth = width;
  c.strokeStyle = colour;
  c.stroke();
};

export const mazePictures: Painters = {
  bgt_img_baoxiang_png: onTile('chest', CELL),
  bgt_img_chukou_png: onTile('gate', CELL),
  /** A cell with guards has a red border. */
  bgt_img_zhenzhao_png: highRes(CELL, CELL, c => {
    for (const [width, colour] of [
      [6, '#5a1410'],
      [3.4, '#e0523a'],
      [1.2, '#ffd9a0'],
    ] as const) {
      roundRect(c, 5, 5, CELL - 10, CELL - 10, 12);
      c.lineWidth = width;
      c.strokeStyle = colour;
      c.stroke();
    }
  }),
  /** The player's figure, small enough for a cell, in a ring of light. */
  bgt_img_player_png: highRes(CELL, CELL, c => {
    drawAt(c, CELL / 2, CELL - 14, c => {
      c.scale(1, 0.42);
      for (const [width, colour] of [
        [9, 'rgba(60,24,8,.6)'],
        [5, '#ffd34a'],
        [2, '#fffbe0'],
      ] as const) {
        c.beginPath();
        c.arc(0, 0, 28, 0, TURN);
        c.lineWidth = width;
        c.strokeStyle = colour;
        c.stroke();
      }
    });
    drawAt(c, CELL / 2, CELL - 14, c => general(c, lookOf('赵云')), 0.4);
  }),
  bgt_img_guang_png: shine('#fffbe0', '#ffd34acc'),
  bgt_img_guangyun_png: shine('#ffffff', '#8fd0ffaa'),
  bgt_img_guangquan_png: highRes(LIGHT_SIZE, LIGHT_SIZE, c => {
    circle(c, 86, 16, 'rgba(255,206,80,.35)');
    circle(c, 86, 7, '#ffd34a');
    circle(c, 86, 2.4, '#fffbe0');
  }),
};
