import { fade, glow, lettering } from './brush';
import { drawItem } from './items';
import type { Painter, Painters } from './painters';

/** A ribbon over the upper left corner of what is for sale. */
const corner = (words = '', light = '#f0703f', dark = '#a32a1c'): Painter => ({
  size: [88, 88],
  draw(c, w, h) {
    c.beginPath();
    c.moveTo(4, h - 4);
    c.lineTo(w - 4, 4);
    c.lineTo(w - 46, 4);
    c.lineTo(4, h - 46);
    c.closePath();
    c.fillStyle = fade(c, 4, 4, w / 2, h / 2, [0, light], [1, dark]);
    c.fill();
    c.lineWidth = 2;
    c.strokeStyle = '#ffe2a0';
    c.stroke();
    c.translate(w / 2 - 11, h / 2 - 11);
    c.rotate(-Math.PI / 4);
    lettering(c, words, 0, 1, words.length > 2 ? 19 : 21, '#fffaf3');
  },
});

/** What the player may want to be reminded of. */
const reminder = (words: string): Painter => ({
  size: [120, 36],
  draw: (c, w, h) => lettering(c, words, w / 2, h / 2 + 1, 26, '#7a4418'),
});

/** Heaps of gold, each richer than the one before: things with their middle and size. */
const HEAPS: [word: string, x: number, y: number, size: number][][] = [
  [['ingot', 60, 66, 72]],
  [
    ['ingot', 42, 74, 62],
    ['ingot', 80, 62, 62],
  ],
  [
    ['ingot', 60, 42, 60],
    ['ingot', 36, 78, 60],
    ['ingot', 84, 78, 60],
  ],
  [['coins', 60, 64, 92]],
  [
    ['coins', 60, 52, 84],
    ['ingot', 34, 88, 50],
    ['ingot', 88, 88, 50],
  ],
  [['chest', 60, 62, 96]],
  [['goldchest', 60, 60, 104]],
  [
    ['goldchest', 60, 50, 96],
    ['ingot', 32, 94, 46],
    ['ingot', 90, 94, 46],
  ],
  [
    ['goldchest', 60, 44, 92],
    ['ingot', 30, 92, 48],
    ['ingot', 92, 92, 48],
    ['ingot', 61, 98, 44],
  ],
];

const heap = (things: (typeof HEAPS)[number]): Painter => ({
  size: [120, 120],
  draw(c, w, h) {
    c.fillStyle = glow(c, w / 2, h / 2, w / 2, [0, 'rgba(255,214,110,.75)'], [1, 'rgba(255,214,110,0)']);
    c.fillRect(0, 0, w, h);
    for (const [word, x, y, size] of things) drawItem(c, word, x - size / 2, y - size / 2, size);
  },
});

export const shopPictures: Painters = {
  ...Object.fromEntries(HEAPS.map((things, index) => [`cz_img_yuanbao${index + 1}_png`, heap(things)])),
  cz_fonts_sb_png: corner('首充'),
  /** The discount is written on it. */
  sd_fonts_sale_png: corner(),
  sd_fonts_ty_png: corner('通用', '#6aa6e0', '#24568e'),
  gq_imh_ysz_png: corner('已上阵', '#8fc46a', '#3c7024'),
  dy_font_zhengzhan_png: reminder('征战提醒'),
  dy_font_nongchang_png: reminder('收获提醒'),
  dy_font_jishi_png: reminder('补货提醒'),
  dy_font_zhengba_png: reminder('争霸提醒'),
  dy_font_fuben_png: reminder('副本提醒'),
  dy_font_huzhu_png: reminder('互助提醒'),
};
