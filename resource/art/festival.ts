import { type Context, canvas, hills, linear, radial, roundRect, seedOf, shade, TURN } from './brush';
import { hall, INK, lantern } from './buildings';
import { drawAt, flag, SIDES } from './cityHalls';
import { drawItem } from './items';
import type { Painter, Painters } from './painters';

/** Festival of a general: the stage on which he stands, the chest for draws, and the days. */

/** Draws rays from a point, with gaps of the same width. One ray points straight up. */
function rays(c: Context, x: number, y: number, reach: number, colour: string): void {
  for (let ray = 0; ray < 28; ray += 2) {
    c.beginPath();
    c.moveTo(x, y);
    c.arc(x, y, reach, ((ray + 0.5) / 14) * Math.PI, ((ray + 1.5) / 14) * Math.PI);
    c.closePath();
    c.fillStyle = radial(c, x, y, reach, [0, `${colour}b0`], [1, `${colour}00`]);
    c.fill();
  }
}

function ellipse(c: Context, x: number, y: number, width: number, height: number, fill: Context['fillStyle']): void {
  c.beginPath();
  c.ellipse(x, y, width, height, 0, 0, TURN);
  c.fillStyle = fill;
  c.fill();
}

/** Draws a cord with lanterns between two points at the same height. */
function cord(c: Context, from: number, to: number, y: number, sag: number, count: number): void {
  c.beginPath();
  c.moveTo(from, y);
  c.quadraticCurveTo((from + to) / 2, y + sag * 2, to, y);
  c.strokeStyle = 'rgba(50,18,10,.8)';
  c.lineWidth = 2;
  c.stroke();
  for (let i = 1; i <= count; i++) {
    const share = i / (count + 1);
    lantern(c, from + (to - from) * share, y + 4 * sag * share * (1 - share) + 16, 11);
  }
}

/** Draws a round dais under a red carpet. Its middle is where the general's feet are. */
function dais(c: Context, x: number, y: number): void {
  ellipse(c, x, y + 34, 196, 52, 'rgba(40,14,6,.45)');
  for (const [width, drop, light, dark] of [
    [184, 24, '#b98a52', '#6d4526'],
    [150, 4, '#e8cf9a', '#a97c46'],
  ] as const) {
    ellipse(c, x, y + drop + 14, width, width * 0.25, dark);
    ellipse(c, x, y + drop, width, width * 0.25, linear(c, x - width, 0, x + width, 0, [0, light], [1, dark]));
    c.strokeStyle = INK;
    c.lineWidth = 1.6;
    c.stroke();
  }
  ellipse(c, x, y + 3, 118, 28, '#b6321f');
  c.strokeStyle = '#ffd98a';
  c.lineWidth = 3;
  c.stroke();
}

const stage: Painter = {
  size: [652, 546],
  draw(c, w, h) {
    const [middle, floor] = [w / 2, h * 0.62];
    c.fillStyle = linear(c, 0, 0, 0, floor, [0, '#c8502f'], [0.55, '#f4a557'], [1, '#ffe7ae']);
    c.fillRect(0, 0, w, h);
    hills(c, w, floor + 40, 60, 4, seedOf('festival') % 997, [176, 92, 52]);
    rays(c, middle, h * 0.46, w * 0.7, '#fff0b8');
    drawAt(c, middle, floor + 6, c => hall(c, { half: 112, floors: 2, roof: '#2f7f8c' }), 0.95);
    for (const side of SIDES)
      drawAt(c, middle + side * 262, floor + 8, c => hall(c, { half: 52, floors: 1, roof: '#8c4a3a' }), 1);
    c.fillStyle = linear(c, 0, floor, 0, h, [0, '#d9a566'], [1, '#8a5530']);
    c.fillRect(0, floor, w, h);
    // The carpet gets wider towards the viewer.
    c.beginPath();
    c.moveTo(middle - 46, floor);
    c.lineTo(middle + 46, floor);
    c.lineTo(middle + 128, h);
    c.lineTo(middle - 128, h);
    c.closePath();
    c.fillStyle = linear(c, 0, floor, 0, h, [0, '#a92d1d'], [1, shade('#a92d1d', 0.75)]);
    c.fill();
    for (const side of SIDES)
      for (const [x, y, size] of [
        [160, 0.74, 130],
        [236, 0.82, 168],
      ] as const)
        flag(c, middle + side * x - size * 0.12, h * y, size, side < 0 ? '#a8301f' : '#2f6a4a', '庆');
    dais(c, middle, h * 0.79);
    cord(c, 180, w - 110, -6, 16, 5);
    c.fillStyle = linear(c, 0, 0, 0, 90, [0, 'rgba(60,16,8,.55)'], [1, 'rgba(60,16,8,0)']);
    c.fillRect(0, 0, w, 90);
    c.fillStyle = linear(c, 0, h - 110, 0, h, [0, 'rgba(40,14,6,0)'], [1, 'rgba(40,14,6,.6)']);
    c.fillRect(0, h - 110, w, 110);
  },
};

const chest: Painter = {
  size: [652, 400],
  draw(c, w, h) {
    c.save();
    roundRect(c, 3, 3, w - 6, h - 6, 16);
    c.clip();
    c.drawImage(
      canvas(w, h, night => {
        night.fillStyle = linear(night, 0, 0, 0, h, [0, '#24194a'], [0.6, '#5a2f6e'], [1, '#a8486a']);
        night.fillRect(0, 0, w, h);
        rays(night, w / 2, h * 0.68, w * 0.62, '#ffdf9a');
      }),
      0,
      0,
    );
    ellipse(c, w / 2, h * 0.88, 150, 26, 'rgba(20,8,30,.55)');
    c.fillStyle = radial(c, w / 2, h * 0.68, 170, [0, 'rgba(255,226,140,.85)'], [1, 'rgba(255,206,110,0)']);
    c.fillRect(0, 0, w, h);
    drawItem(c, 'goldchest', w / 2 - 82, h * 0.46, 164);
    cord(c, 150, w - 150, -8, 13, 5);
    c.restore();
    roundRect(c, 3, 3, w - 6, h - 6, 16);
    c.lineWidth = 4;
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, '#ffe2a0'], [0.5, '#a8742c'], [1, '#e0b568']);
    c.stroke();
  },
};

/** Paints a leaf of the calendar, with a band for its name. */
const day = (paper: string, band: string, rim: string): Painter => ({
  size: [90, 90],
  edge: [20, 48, 20, 20],
  draw(c, w, h) {
    c.save();
    roundRect(c, 3, 3, w - 6, h - 8, 12);
    c.fillStyle = paper;
    c.fill();
    c.clip();
    c.fillStyle = linear(c, 0, 0, 0, 42, [0, shade(band, 1.12)], [1, band]);
    c.fillRect(0, 0, w, 42);
    c.restore();
    roundRect(c, 3, 3, w - 6, h - 8, 12);
    c.lineWidth = 2.5;
    c.strokeStyle = rim;
    c.stroke();
  },
});

export const festivalPictures: Painters = {
  hd_bg_maple_tai_jpg: stage,
  hd_img_choujiang_tai_png: chest,
  msjl_img_qdd1_png: day('#fffcf3', '#f0d9a8', '#c9a25a'),
  msjl_img_qddhd_png: day('#eee9df', '#cfc6b6', '#b5aa96'),
  msjl_img_xz_png: day('#fff3cc', '#f0b63c', '#c07a18'),
};
