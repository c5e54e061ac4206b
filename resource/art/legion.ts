/*
 * Builds the painters for the legion's pictures and gathers them in one table, keyed by file name.
 * The wide entrance buttons come from table rows, and a row's position also seeds its landscape.
 * Badges, switch tracks and the knob share one capsule shape, while the camp is a larger scene
 * layered from back to front. Nothing is painted while the module loads: an entry holds a size and
 * a function that draws when it is called.
 */
import { rim } from './banners';
import { type Context, hills, lettering, linear, radial, random, roundRect, TURN } from './brush';
import { flag } from './cityHalls';
import { drawItem } from './items';
import { LANDS, tent } from './landscape';
import type { Painter, Painters } from './painters';

type Tone = [number, number, number];

/** Entrances in the legion: name, item, and the colours of the sky and of the hills. */
const ENTRANCES: Record<string, [name: string, item: string, sky: string, far: Tone]> = {
  lm_btn_qifu_png: ['军团祈福', 'censer', '#f4d9a0', [176, 122, 74]],
  lm_btn_huoyue_png: ['军团活跃', 'drum', '#f0b98c', [142, 74, 52]],
  lm_btn_juanxian_png: ['军团捐献', 'goldchest', '#f2d48c', [160, 122, 60]],
  lm_btn_huzhu_png: ['军团互助', 'gift', '#e4ecb4', [127, 154, 74]],
  lm_btn_fuben_png: ['军团副本', 'dragon', '#e8a07a', [122, 52, 40]],
  lm_btn_keji_png: ['军团科技', 'warbook', '#bfe0ea', [76, 127, 150]],
  lm_btn_xiezhu_png: ['科技协助', 'scroll', '#c8d8ea', [79, 106, 146]],
  lm_btn_shangdian_png: ['军团商店', 'coins', '#efe0bc', [143, 122, 86]],
  lm_btn_shenqing_png: ['申请列表', 'scroll', '#f4d9a0', [176, 122, 74]],
  lm_btn_rutuan_png: ['入团设置', 'seal', '#e4ecb4', [127, 154, 74]],
  lm_btn_gaiming_png: ['军团改名', 'banner', '#e8a07a', [122, 52, 40]],
  lm_btn_zhaomu_png: ['世界招募', 'drum', '#bfe0ea', [76, 127, 150]],
  lm_btn_paihang_png: ['军团排行', 'trophy', '#f2d48c', [160, 122, 60]],
  lm_btn_tuichu_png: ['退出军团', 'boots', '#d8dcd8', [110, 116, 120]],
};

const entrance = ([name, item, sky, far]: (typeof ENTRANCES)[string], seed: number): Painter => ({
  size: [322, 96],
  draw(c, w, h) {
    c.save();
    roundRect(c, 2, 2, w - 4, h - 4, 14);
    c.clip();
    c.fillStyle = linear(c, 0, 0, 0, h, [0, sky], [1, '#fff6e0']);
    c.fillRect(0, 0, w, h);
    c.fillStyle = 'rgba(255,250,230,.85)';
    c.beginPath();
    // The first number of the seeded sequence shifts the disc between 161 and 193 pixels, so it
    // stays between the name and the item. It comes before the hills, which lie in front of it.
    c.arc(w * (0.5 + random(seed)() * 0.1), h * 0.3, 12, 0, TURN);
    c.fill();
    hills(c, w, h, h * 0.42, 3, seed, far);
    // The shade fades out at 232 pixels, just where the item begins (322 - 96 + 4 = 230), so it
    // darkens the ground of the name and leaves the item bright.
    c.fillStyle = linear(c, 0, 0, w * 0.72, 0, [0, 'rgba(40,20,10,.62)'], [1, 'rgba(40,20,10,0)']);
    c.fillRect(0, 0, w, h);
    drawItem(c, item, w - h + 4, 10, h - 20);
    c.restore();
    // The outline is traced again because restoring the context brings back the clip but not the
    // path. Stroked inside the clip, the border would lose its outer half.
    roundRect(c, 2, 2, w - 4, h - 4, 14);
    c.lineWidth = 3;
    c.strokeStyle = linear(c, 0, 0, 0, h, [0, '#e0b568'], [0.5, '#8f6228'], [1, '#c99647']);
    c.stroke();
    lettering(c, name, 112, h / 2, 38, '#fff3d0', '#3a1a0c', 4);
  },
});

/**
 * The inset of 1 leaves room for the outer half of the 2 pixel line, which the picture's edge
 * would otherwise cut off.
 */
const pill = (c: Context, w: number, h: number, light: string, dark: string): void => {
  roundRect(c, 1, 1, w - 2, h - 2, h / 2);
  c.fillStyle = linear(c, 0, 0, 0, h, [0, light], [1, dark]);
  c.fill();
  c.lineWidth = 2;
  c.strokeStyle = 'rgba(60,30,10,.5)';
  c.stroke();
};

const badge = (light: string, dark: string): Painter => ({
  size: [92, 28],
  draw: (c, w, h) => pill(c, w, h, light, dark),
});
const switchTrack = (light: string, dark: string): Painter => ({
  size: [104, 52],
  draw: (c, w, h) => pill(c, w, h, light, dark),
});

/** The camp at night. Its middle is always visible, partly behind text. Taller screens show more above and below. */
const camp: Painter = {
  size: [660, 480],
  draw(c, w, h) {
    // The fixed seed puts the stars in the same places at every painting.
    const next = random(7);
    c.fillStyle = linear(c, 0, 0, 0, h * 0.58, [0, '#141a3c'], [0.6, '#33386c'], [1, '#8a5a7c']);
    c.fillRect(0, 0, w, h);
    c.fillStyle = 'rgba(255,246,214,.7)';
    for (let i = 0; i < 70; i++) c.fillRect(next() * w, next() * h * 0.44, 2, 2);
    hills(c, w, h, h * 0.42, 3, 12, [44, 46, 92]);
    c.fillStyle = linear(c, 0, h * 0.57, 0, h, [0, LANDS.dusk.grass], [1, '#2c3a34']);
    c.fillRect(0, h * 0.57, w, h);
    // The rows run from far to near, so closer tents cover those behind them, and each flag stands
    // behind its own tent.
    for (const [x, y, size, cloth] of TENTS) {
      flag(c, x + size * 0.7, y, size * 1.5, '#2f5f9c');
      tent(c, x, y, size, cloth);
    }
    // The glow is centred on the drum (306 + 68 / 2 = 340). The rectangle below just encloses its
    // radius of 130, so move all three together.
    c.fillStyle = radial(c, 340, h * 0.73, 130, [0, 'rgba(255,180,80,.6)'], [1, 'rgba(255,180,80,0)']);
    c.fillRect(200, h * 0.46, 280, h * 0.54);
    drawItem(c, 'drum', 306, h * 0.65, 68);
    c.fillStyle = linear(c, 0, 0, w, 0, [0, 'rgba(16,16,44,.6)'], [1, 'rgba(16,16,44,.1)']);
    c.fillRect(0, 0, w, h * 0.57);
  },
};

const TENTS: [x: number, y: number, size: number, cloth: string][] = [
  [70, 289, 50, '#a8442c'],
  [430, 287, 50, '#c9a45a'],
  [220, 301, 62, '#c9a45a'],
  [570, 311, 74, '#a8442c'],
  [100, 361, 92, '#c9a45a'],
  [480, 365, 96, '#a8442c'],
];

/**
 * The seed is the row's position plus one: the first entrance gets 1 and the last 14. A row
 * inserted in the middle therefore changes the landscapes of all rows after it.
 */
export const legionPictures: Painters = {
  ...Object.fromEntries(Object.entries(ENTRANCES).map(([name, row], index) => [name, entrance(row, index + 1)])),
  lm_bg_gonggao_jpg: camp,
  lm_img_gonggao_png: { size: [120, 120], edge: 42, draw: rim },
  // Posts in the legion: leader, deputy, elite and member.
  lm_img_mz_png: badge('#e8794a', '#bb461e'),
  lm_img_fmz_png: badge('#a56ab4', '#613376'),
  lm_img_jy_png: badge('#6a93c0', '#335376'),
  lm_img_cy_png: badge('#7fb472', '#3e7633'),
  // A switch that is on or off, and its knob.
  lm_img_kai_png: switchTrack('#5f9a2c', '#84c04a'),
  lm_img_guan_png: switchTrack('#a89a86', '#cabda6'),
  lm_img_huakuai_png: { size: [44, 44], draw: (c, w, h) => pill(c, w, h, '#fffaf0', '#e6d6b4') },
};
