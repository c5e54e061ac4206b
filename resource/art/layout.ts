import { type Context, lettering, linear, radial, roundRect, TURN } from './brush';
import type { Painter, Painters } from './painters';

/** Mark of a place in a line-up: a ring of light on the ground. */
const ring: Painter = {
  size: [136, 56],
  draw(c, w, h) {
    c.save();
    c.translate(w / 2, h / 2);
    c.scale(1, h / w);
    const r = w / 2 - 4;
    c.fillStyle = radial(
      c,
      0,
      0,
      r,
      [0, 'rgba(28,16,10,.5)'],
      [0.7, 'rgba(28,16,10,.42)'],
      [1, 'rgba(255,210,110,.34)'],
    );
    circle(c, r);
    c.fill();
    for (const [radius, width, colour] of [
      [r, 5, 'rgba(60,32,12,.7)'],
      [r, 2.6, '#ffdf92'],
      [r * 0.8, 1.4, 'rgba(255,223,146,.6)'],
    ] as const) {
      circle(c, radius);
      c.lineWidth = width;
      c.strokeStyle = colour;
      c.stroke();
    }
    c.restore();
  },
};

function circle(c: Context, r: number): void {
  c.beginPath();
  c.arc(0, 0, r, 0, TURN);
}

/** Paints the number of a place, in gold for the front row, and in silver for the back row. */
const badge = (place: number): Painter => ({
  size: [44, 30],
  draw(c, w, h) {
    const [light, dark] = place > 3 ? ['#dfe6ee', '#6c7a8a'] : ['#ffe39a', '#a8661c'];
    roundRect(c, 2, 2, w - 4, h - 4, 12);
    c.fillStyle = 'rgba(40,22,12,.88)';
    c.fill();
    c.lineWidth = 2;
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, light!], [1, dark!]);
    c.stroke();
    lettering(c, String(place), w / 2, h / 2 + 1, 20, light!);
  },
});

export const layoutPictures: Painters = {
  bz_img_zhanwei_png: ring,
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].map(place => [`bz_img_zhenw0${place}_png`, badge(place)])),
};
