import { linear } from './brush';
import type { Painter, Painters } from './painters';

/** Paints a pennant that points at the reward of a level or a day. */
const pennant = (light: string, dark: string): Painter => ({
  size: [92, 44],
  draw(c, w, h) {
    c.beginPath();
    c.moveTo(2, 3);
    c.lineTo(w - 18, 3);
    c.lineTo(w - 3, h / 2);
    c.lineTo(w - 18, h - 3);
    c.lineTo(2, h - 3);
    c.closePath();
    c.fillStyle = linear(c, 0, 0, 0, h, [0, light], [1, dark]);
    c.fill();
    c.lineWidth = 2;
    c.strokeStyle = '#e0b568';
    c.stroke();
  },
});

export const ladderPictures: Painters = {
  com_img_chengz3_png: pennant('#c8402c', '#8a2015'),
  com_img_chengz3b_png: pennant('#a39a8c', '#756c60'),
};
