import { type Context, linear, random, roundRect } from './brush';
import { LANDS, meadow, path, rock, tree } from './landscape';
import type { Painters } from './painters';
import { DAY_CELLS } from './places/spots';

/** Draws a road through the cells of the days: to the right, and back in the second row. */
function road(c: Context, w: number, h: number): void {
  roundRect(c, 0, 0, w, h, 16);
  c.save();
  c.clip();
  meadow(c, w, h, LANDS.spring, 8);
  path(
    c,
    [...DAY_CELLS.map(([x, y]): [number, number] => [x + 62, y + 78]), [-40, DAY_CELLS.at(-1)![1] + 78]],
    46,
    LANDS.spring,
  );
  const next = random(8);
  for (let i = 0; i < 26; i++) {
    const x = next() * w;
    const y = i % 2 ? h * 0.5 + next() * 26 : i % 4 ? h - 4 : 26 + next() * 10;
    if (i % 5) tree(c, x, y, 30 + next() * 16, i % 3 ? LANDS.spring : { ...LANDS.spring, leaf: LANDS.spring.bloom });
    else rock(c, x, y, 22, LANDS.spring);
  }
  c.restore();
  c.lineWidth = 4;
  c.strokeStyle = '#a8742c';
  roundRect(c, 2, 2, w - 4, h - 4, 15);
  c.stroke();
}

/** Backgrounds of offers: a road for those that last several days, and the board of a shelf. */
export const offerPictures: Painters = {
  hd_img_daolu_png: { size: [652, 336], draw: road },
  hd_img_geban_png: {
    size: [96, 18],
    edge: [8, 4, 8, 4],
    draw(c, w, h) {
      c.fillStyle = linear(c, 0, 0, 0, h, [0, '#d9a566'], [0.4, '#a9713a'], [0.45, '#7c4a22'], [1, '#5a3216']);
      roundRect(c, 0, 0, w, h - 3, 3);
      c.fill();
      c.fillStyle = 'rgba(60,30,10,.22)';
      c.fillRect(4, h - 3, w - 8, 3);
    },
  },
};
