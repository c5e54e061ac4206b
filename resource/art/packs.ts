import { lettering } from './brush';
import type { Painter, Painters } from './painters';

/** Paints the name of a gift pack in brush letters. */
const name = (words: string): Painter => ({
  size: [200, 38],
  draw: (c, w, h) => lettering(c, words, w / 2, h / 2 + 1, 30, '#7a4418'),
});

export const packPictures: Painters = {
  mrlb_fonts_lb1_png: name('每日小礼包'),
  mrlb_fonts_lb2_png: name('每日中礼包'),
  mrlb_fonts_lb3_png: name('每日大礼包'),
};
