import { type Context, icon, lacquer, lettering, roundRect, shade } from './brush';
import { inset, tab } from './frames';
import { qualityFrame } from './items';
import type { Painter, Painters } from './painters';
import { line, shape } from './parts';
import { LACQUERS, QUALITY } from './style';
import { wordTab } from './words';

/** Pictures on and around the cells of items: frames, stars, emblems and marks. */

const named = (pictures: [name: string, painter: Painter][]): Painters => Object.fromEntries(pictures);

/** The numbers in the frames' names do not follow the qualities. */
const FRAMES: [name: string, quality: number][] = [
  ['com_img_pzkzs01_png', 1],
  ['com_img_pzkzs02_png', 2],
  ['com_img_pzkzs03_png', 3],
  ['com_img_pzkzs_png', 4],
  ['com_img_pzkzs06_png', 5],
  ['com_img_pzkzs05_png', 6],
  ['com_img_pzkzs07_png', 7],
  ['com_img_jinse_png', 5],
  ['gq_img_hgqbz_png', 1],
  ['gq_img_lgqbz_png', 3],
  ['gq_img_zgqbz_png', 4],
  ['gq_img_zgqbh_png', 5],
];

const STAR = 22;

/** Paints a row of stars that overlap a little. */
const stars = (count: number, fill: string): Painter => ({
  size: [STAR + (count - 1) * 16, STAR],
  draw(c) {
    for (let i = 0; i < count; i++) icon(c, 'round-star', i * 16, 0, STAR, { fill, stroke: '#5a2c06', width: 60 });
  },
});

/** War books have more levels than a cell has room for stars. Higher levels are shown as one star with a number. */
const BOOK_LEVELS = Array.from({ length: 24 }, (_, index) => index + 7);
const starred = (level: number): Painter => ({
  size: [54, 26],
  draw(c, w) {
    icon(c, 'round-star', 0, 1, STAR, { fill: '#ffcf4d', stroke: '#5a2c06', width: 60 });
    lettering(c, String(level), w - 16, 14, 22, '#fff1cf', '#5a2c06');
  },
});

/** Paints a crown with a number, which replaces the stars after the awakening. */
const crown = (degree: number): Painter => ({
  size: [44, 26],
  draw(c, w) {
    icon(c, 'queen-crown', 0, -2, 28, { fill: '#ffcf4d', stroke: '#5a2c06', width: 50 });
    if (degree) lettering(c, String(degree), w - 9, 14, 22, '#fff1cf', '#5a2c06');
  },
});

const SEALS: [word: string, sign: string, colour: string][] = [
  ['wei', '魏', 'blue'],
  ['shu', '蜀', 'green'],
  ['wu', '吴', 'red'],
  ['qun', '群', 'purple'],
];
/** Sign for all countries together. */
const ALL = ['quan', '全', 'yellow'] as const;

/** The eight kinds of war books. */
const BOOKS = [
  ['bs_fonts_xin', '心', 'red'],
  ['bs_fonts_ji', '技', 'blue'],
  ['bs_fonts_po', '破', 'purple'],
  ['bs_fonts_ti', '体', 'green'],
  ['bs_img_feng', '风', 'blue'],
  ['bs_img_lin', '林', 'green'],
  ['bs_img_huo', '火', 'red'],
  ['bs_img_shan', '山', 'yellow'],
];

const seal = (sign: string, colour: string): Painter => ({
  size: [36, 36],
  draw(c, w, h) {
    lacquer(c, 2, 1, w - 4, h - 4, 17, LACQUERS[colour]!);
    lettering(c, sign, w / 2, h / 2, 24, '#fff6dd');
  },
});

/** Outline of a jigsaw piece, which marks fragments. */
const JIGSAW_PIECE = 'M62 13L62 22C51 17 51 37 62 32L62 44L73 44C68 55 87 55 82 44L95 44L95 21Q95 12 86 12L63 12Z';

/** Paints the mark of a fragment over the picture of the whole item. */
const fragment = (quality: number): Painter => ({
  size: [108, 108],
  draw(c) {
    const [dark, light] = QUALITY[quality]!;
    shape(c, shade(dark, 0.5), JIGSAW_PIECE, 7);
    line(c, light, JIGSAW_PIECE, 3);
    lettering(c, '碎', 78, 29, 25, light, '', 0, 'Text');
  },
});

const newTag: Painter = {
  size: [46, 28],
  draw(c, w, h) {
    lacquer(c, 1, 1, w - 2, h - 4, 8, LACQUERS['red']!);
    lettering(c, '新', w / 2, h / 2 - 1, 20, '#fff6dd');
  },
};

const dimmed = (c: Context, w: number, h: number): void => {
  roundRect(c, 7, 6, w - 14, h - 15, 13);
  c.fillStyle = 'rgba(20,12,8,.62)';
  c.fill();
};

const claimed = (c: Context, w: number, h: number): void => {
  dimmed(c, w, h);
  icon(c, 'check-mark', w * 0.26, h * 0.24, w * 0.46, { fill: '#b6f07a', stroke: '#1e3a0c', width: 40 });
};

/** A light around a cell. */
const shine: Painter = {
  size: [108, 108],
  draw(c, w, h) {
    for (const [width, colour] of [
      [9, 'rgba(255,214,110,.28)'],
      [5, 'rgba(255,232,160,.6)'],
      [2, '#fffbe6'],
    ] as const) {
      roundRect(c, 8, 7, w - 16, h - 17, 13);
      c.lineWidth = width;
      c.strokeStyle = colour;
      c.stroke();
    }
  },
};

export const cellMarkPictures: Painters = {
  ...named(FRAMES.map(([name, quality]) => [name, qualityFrame(quality)])),
  ...named([1, 2, 3, 4, 5, 6, 7].map(quality => [`com_img_hsdjk${quality}_png`, qualityFrame(quality)])),
  ...named([1, 2, 3, 4, 5, 6].map(quality => [`bs_img_djk${quality}_png`, qualityFrame(quality)])),
  ...named([1, 2, 3, 4, 5, 6].map(count => [`com_img_wjxj${count}_png`, stars(count, '#ffcf4d')])),
  ...named(BOOK_LEVELS.map(level => [`com_img_wjxj${level}_png`, starred(level)])),
  // Generals with 6 to 10 stars have 1 to 5 red ones, and those with more have a crown.
  ...named([6, 7, 8, 9, 10].map(star => [`com_img_wjxjh${star}_png`, stars(star - 5, '#ff7a5c')])),
  ...named([11, 12, 13, 14, 15, 16].map(star => [`com_img_wjxjh${star}_png`, crown(star - 11)])),
  ...named(BOOKS.map(([name, sign, colour]) => [`${name}_png`, seal(sign!, colour!)])),
  ...named([ALL, ...SEALS].map(([word, sign, colour]) => [`com_font_${word}_png`, seal(sign, colour)])),
  ...named(SEALS.map(([word, sign, colour]) => [`com_${word}_png`, seal(sign, colour)])),
  ...named(
    [ALL, ...SEALS].flatMap(([word, sign]) => [
      [`tjp_btn_${word}a_png`, wordTab(sign, false)],
      [`tjp_btn_${word}l_png`, wordTab(sign, true)],
    ]),
  ),
  com_img_spl_png: fragment(3),
  com_img_spz_png: fragment(4),
  com_img_spc_png: fragment(5),
  com_img_xin_png: newTag,
  com_img_heizhao_png: { size: [108, 108], draw: claimed },
  com_img_heizhao2_png: { size: [108, 108], draw: dimmed },
  com_img_shuliang_png: inset(60, 24, 'rgba(30,18,10,.55)', 8),
  qd_mc_gy_00_png: shine,
  // Tabs, chosen or not.
  gq_btn_spfjan_png: tab(true),
  gq_btn_gqfjan_png: tab(false),
  gq_btn_gqfjan2_png: tab(false),
  gq_btn_gqfjan3_png: tab(true),
};
