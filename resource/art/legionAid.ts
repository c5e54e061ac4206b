import { type Context, linear, roundRect, TURN } from './brush';
import type { Painter, Painters } from './painters';

/** Width of the ring, in pixels. */
const BAND = 16;

const ring = (light: string, dark: string): Painter => ({
  size: [190, 190],
  draw(c: Context, w: number, h: number) {
    c.beginPath();
    c.arc(w / 2, h / 2, w / 2 - BAND / 2 - 2, 0, TURN);
    c.lineWidth = BAND;
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, light], [1, dark]);
    c.stroke();
  },
});

/** Frame of a selected entry. */
const frame: Painter = {
  size: [144, 176],
  edge: 24,
  draw(c, w, h) {
    roundRect(c, 3, 3, w - 6, h - 8, 10);
    c.fillStyle = 'rgba(255,215,106,.28)';
    c.fill();
    c.lineWidth = 5;
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, '#ffc94a'], [1, '#c97a1c']);
    c.stroke();
  },
};

/** Rings that show a progress, and their backgrounds. */
export const legionAidPictures: Painters = {
  lm_img_huan_png: ring('#ffd76a', '#d98a22'),
  lm_img_xuanzhong_png: frame,
  lm_img_huandi_png: ring('#d8ccb0', '#c2b391'),
};
