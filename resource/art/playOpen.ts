import { lacquer, linear, roundRect } from './brush';
import type { Painter, Painters } from './painters';
import { style } from './style';

/** Paints the tab at the left edge. Its arrow shows where the panel will move. */
const tab = (direction: 1 | -1): Painter => ({
  size: [51, 104],
  draw(c, w, h) {
    lacquer(c, -16, 3, w + 12, h - 8, 16, { top: '#c2472f', bottom: '#7c1f14', rim: '#4b1710' });
    roundRect(c, -16, 8, w + 6, h - 18, 12);
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, style.bronzeLight], [1, style.bronzeDark]);
    c.lineWidth = 2;
    c.stroke();
    c.beginPath();
    c.moveTo(w / 2 - 4 - 7 * direction, h / 2 - 16);
    c.lineTo(w / 2 - 4 + 7 * direction, h / 2 - 2);
    c.lineTo(w / 2 - 4 - 7 * direction, h / 2 + 12);
    c.strokeStyle = '#ffe9b0';
    c.lineWidth = 6;
    c.lineCap = c.lineJoin = 'round';
    c.stroke();
  },
});

export const playOpenPictures: Painters = { zjm_btn_wfkqyg_png: tab(1), zjm_btn_wfkqyg2_png: tab(-1) };
