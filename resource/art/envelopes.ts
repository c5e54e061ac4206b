import { type Context, icon, lettering, linear, radial, roundRect, withShadow } from './brush';
import type { Painter, Painters } from './painters';

/** Envelopes from players, and from the game: light and dark colour of the paper, and the letter on the seal. */
const KINDS = { shi: ['#d8382a', '#8f1712', '赏'], jin: ['#e8872a', '#a24510', '福'] } as const;

type Paper = (typeof KINDS)[keyof typeof KINDS];

function paper(c: Context, w: number, h: number, [light, dark]: Paper): void {
  withShadow(c, w * 0.05, w * 0.03, () => {
    roundRect(c, w * 0.08, h * 0.05, w * 0.84, h * 0.88, w * 0.07);
    c.fillStyle = linear(c, 0, 0, w, h, [0, light], [1, dark]);
    c.fill();
  });
  c.save();
  c.clip();
  icon(c, 'lotus', w * 0.14, h * 0.56, w * 0.72, { fill: 'rgba(255,214,130,.16)' });
  c.restore();
  roundRect(c, w * 0.08, h * 0.05, w * 0.84, h * 0.88, w * 0.07);
  c.lineWidth = w * 0.02;
  c.strokeStyle = '#f2c964';
  c.stroke();
}

/** Draws the flap, which hangs down over the paper, or stands up behind it if the envelope is open. */
function flap(c: Context, w: number, h: number, [light, dark]: Paper, open = false): void {
  const [edge, tip] = open ? [h * 0.2, h * 0.01] : [h * 0.05, h * 0.42];
  c.save();
  // A closed flap ends where the paper ends.
  roundRect(c, w * 0.08, h * (open ? 0 : 0.05), w * 0.84, h * 0.88, w * 0.07);
  c.clip();
  c.beginPath();
  c.moveTo(w * 0.09, edge);
  c.quadraticCurveTo(w / 2, tip + (tip - edge) * 0.5, w * 0.91, edge);
  c.closePath();
  c.fillStyle = open ? dark : linear(c, 0, edge, 0, tip, [0, light], [1, dark]);
  c.fill();
  c.lineWidth = w * 0.018;
  c.strokeStyle = '#f2c964';
  c.stroke();
  c.restore();
}

function seal(c: Context, w: number, h: number, word: string): void {
  const [x, y, r] = [w / 2, h * 0.35, w * 0.17];
  withShadow(c, w * 0.04, w * 0.02, () => {
    c.beginPath();
    c.arc(x, y, r, 0, Math.PI * 2);
    c.fillStyle = linear(c, x, y - r, x, y + r, [0, '#ffe9a8'], [1, '#d99b2c']);
    c.fill();
  });
  lettering(c, word, x, y, r * 1.2, '#8f1712');
}

const closed = (kind: Paper, size: [number, number]): Painter => ({
  size,
  draw(c, w, h) {
    paper(c, w, h, kind);
    flap(c, w, h, kind);
    seal(c, w, h, kind[2]);
  },
});

const opened = (kind: Paper, size: [number, number]): Painter => ({
  size,
  draw(c, w, h) {
    flap(c, w, h, kind, true);
    c.translate(0, h * 0.14);
    paper(c, w, h * 0.86, kind);
    c.fillStyle = radial(c, w / 2, h * 0.3, w * 0.4, [0, 'rgba(255,240,180,.85)'], [1, 'rgba(255,220,120,0)']);
    c.fillRect(0, 0, w, h * 0.8);
  },
});

export const envelopePictures: Painters = Object.fromEntries(
  Object.entries(KINDS).flatMap(([name, kind]) => [
    [`hb_img_${name}_png`, closed(kind, [108, 136])],
    [`hb_img_${name}1_png`, closed(kind, [400, 520])],
    [`hb_img_${name}2_png`, opened(kind, [400, 520])],
  ]),
);
