import { lettering, linear, roundRect } from './brush';
import type { Painter, Painters } from './painters';

/** Paints a digit on its card. */
const digit = (value: number, ink: string): Painter => ({
  size: [64, 76],
  draw(c, w, h) {
    roundRect(c, 2, 2, w - 4, h - 4, 10);
    c.fillStyle = '#fffcf3';
    c.fill();
    c.strokeStyle = ink;
    c.lineWidth = 3;
    c.stroke();
    lettering(c, String(value), w / 2, h / 2 + 2, 50, ink);
  },
});

const digits = (colour: string, ink: string): Painters =>
  Object.fromEntries(Array.from({ length: 10 }, (_, value) => [`xfgj_fonts_${colour}${value}_png`, digit(value, ink)]));

export const lotteryPictures: Painters = {
  ...digits('red', '#c8301c'),
  ...digits('grn', '#3f8000'),
  /** The layer over a ticket, which players scratch off. */
  hd_img_guaguale_png: {
    size: [520, 130],
    draw(c, w, h) {
      roundRect(c, 0, 0, w, h, 14);
      c.fillStyle = linear(c, 0, 0, w, h, [0, '#d9d4c8'], [0.5, '#f4f1ea'], [1, '#b5ae9f']);
      c.fill();
      lettering(c, '刮一刮', w / 2, h / 2 + 3, 54, '#8d8577');
    },
  },
};
