import { type Context, fade, glow, icon, lacquer, parchment, round } from './brush';
import type { Painter, Painters } from './painters';
import { LACQUERS } from './style';

// ---- cards -----------------------------------------------------------------------------------------------------------

const CARD: [number, number] = [144, 174];

/** A table with a cloth over it. */
const table: Painter = {
  size: [652, 612],
  draw(c, w, h) {
    c.fillStyle = fade(c, 0, 0, 0, h, [0, '#5a2f1a'], [1, '#3a1c10']);
    c.fillRect(0, 0, w, h);
    round(c, 12, 10, w - 24, h - 20, 26);
    c.fillStyle = glow(c, w / 2, h * 0.42, w * 0.62, [0, '#2f7a5c'], [0.7, '#1f5a44'], [1, '#164032']);
    c.fill();
    for (const [inset, width, colour] of [
      [12, 7, '#c9983f'],
      [24, 2, 'rgba(240,205,134,.55)'],
    ] as const) {
      round(c, inset, inset, w - 2 * inset, h - 2 * inset, 24);
      c.lineWidth = width;
      c.strokeStyle = colour;
      c.stroke();
    }
    c.globalAlpha = 0.1;
    for (const [x, y] of [
      [40, 40],
      [w - 200, h - 200],
    ] as const)
      icon(c, 'lotus', x, y, 160, { fill: '#ffe39a' });
    c.globalAlpha = 1;
  },
};

const back: Painter = {
  size: CARD,
  draw(c, w, h) {
    lacquer(c, 3, 2, w - 6, h - 7, 14, LACQUERS['red']!);
    round(c, 16, 15, w - 32, h - 34, 8);
    c.strokeStyle = 'rgba(255,226,150,.75)';
    c.lineWidth = 2;
    c.stroke();
    icon(c, 'lotus', w / 2 - 42, h / 2 - 46, 84, { fill: '#ffdf8f', stroke: '#6e1a10', width: 22 });
  },
};

const front: Painter = { size: CARD, draw: (c, w, h) => parchment(c, 3, 2, w - 6, h - 7, 14) };

/** Light behind a card, in whatever colour it is given. */
const light: Painter = {
  size: [210, 240],
  draw(c: Context, w, h) {
    for (const [blur, alpha] of [
      [34, 0.9],
      [18, 1],
    ] as const) {
      c.shadowColor = `rgba(255,255,255,${alpha})`;
      c.shadowBlur = blur;
      round(c, 34, 34, w - 68, h - 68, 14);
      c.fillStyle = '#fff';
      c.fill();
    }
  },
};

export const gamesPictures: Painters = {
  xyfp_bg_zhuozi_png: table,
  xyfp_img_beimian_png: back,
  xyfp_img_zhengmian_png: front,
  xyfp_img_guang_png: light,
};
