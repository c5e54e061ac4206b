import { type Context, canvas, linear, TURN } from './brush';
import { highRes } from './cityHalls';
import type { Painter, Painters } from './painters';
import { floor } from './scenes/halls';

const litFloor = floor('dusk');

/** A locked floor, before its lamps are lit. */
const darkFloor: Painter = {
  ...litFloor,
  draw(c, w, h) {
    const bright = canvas(w, h, litFloor.draw);
    c.filter = 'grayscale(0.7) brightness(0.62)';
    c.drawImage(bright, 0, 0);
    c.filter = 'none';
  },
};

/** Draws the hill below the tower. */
function ground(c: Context): void {
  c.fillStyle = linear(c, 0, 0, 0, 30, [0, '#7c8a4a'], [1, '#46512c']);
  c.beginPath();
  c.ellipse(306, 40, 330, 38, 0, 0, TURN);
  c.fill();
}

export const pavilionPictures: Painters = {
  zxg_img_lc1_png: litFloor,
  zxg_img_lc2_png: darkFloor,
  zxg_img_dt_png: highRes(612, 30, ground),
};
