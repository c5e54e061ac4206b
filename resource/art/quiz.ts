import { type Context, icon, lettering, linear, radial, random, roundRect, withShadow } from './brush';
import { INK } from './buildings';
import { SIDES } from './cityHalls';
import type { Painter, Painters } from './painters';
import { SCENE } from './places/spots';
import { beam, column, crowd, floorboards } from './scenes/halls';
import { onStage, PICTURE_AREA } from './scenes/lands';

/** The hall of the quiz: scholars in their gallery, and the wall in front of which the answers fall. */

const GALLERY = { top: 118, foot: 258 };
const FLOOR = 800;
const WALL = '#a9825a';
const CLOTH = '#2f6f66';

function gallery(c: Context): void {
  const [left, , w] = PICTURE_AREA;
  crowd(c, GALLERY.top, random(9));
  c.fillStyle = linear(c, 0, GALLERY.foot - 16, 0, GALLERY.foot + 22, [0, '#e0a45c'], [0.5, '#a8642c'], [1, '#5c2c16']);
  c.strokeStyle = INK;
  c.lineWidth = 3;
  c.fillRect(left, GALLERY.foot - 16, w, 38);
  c.strokeRect(left - 4, GALLERY.foot - 16, w + 8, 38);
  c.fillStyle = '#ffd98a';
  for (let x = left + 20; x < left + w; x += 48) {
    roundRect(c, x, GALLERY.foot - 5, 24, 14, 5);
    c.fill();
  }
}

/** Draws a long cloth with text, beside the wall. */
function couplet(c: Context, x: number, words: string): void {
  const [top, width, height] = [300, 64, 430];
  withShadow(c, 8, 4, () => {
    roundRect(c, x - width / 2, top, width, height, 8);
    c.fillStyle = linear(c, 0, top, 0, top + height, [0, CLOTH], [1, '#1d463f']);
    c.fill();
  });
  c.strokeStyle = '#e0b568';
  c.lineWidth = 4;
  c.stroke();
  [...words].forEach((word, index) => {
    lettering(c, word, x, top + 62 + index * 76, 46, '#ffe6a4');
  });
}

const hall: Painter = onStage(c => {
  const [left, top, w, h] = PICTURE_AREA;
  const middle = SCENE.width / 2;
  c.fillStyle = linear(c, 0, top, 0, FLOOR, [0, '#4a2c1a'], [0.4, WALL], [1, '#d9b684']);
  c.fillRect(left, top, w, h);
  icon(c, 'scroll-unfurled', middle - 170, 380, 340, { fill: 'rgba(110,64,30,.22)' });
  floorboards(c, middle, FLOOR, '#7c5434');
  gallery(c);
  for (const side of SIDES) {
    couplet(c, middle + side * 420, side < 0 ? '博古通今' : '对答如流');
    column(c, middle + side * 352, top, FLOOR + 40, 44);
  }
  beam(c, CLOTH);
  c.fillStyle = radial(c, middle, 520, 460, [0, 'rgba(255,224,160,.4)'], [1, 'rgba(255,224,160,0)']);
  c.fillRect(left, top, w, h);
  c.fillStyle = linear(
    c,
    0,
    FLOOR - 20,
    0,
    1380,
    [0, 'rgba(24,12,8,0)'],
    [0.5, 'rgba(24,12,8,.55)'],
    [1, 'rgba(24,12,8,.8)'],
  );
  c.fillRect(left, FLOOR - 20, w, h);
});

/** An answer on a slip of bamboo. */
const slip: Painter = {
  size: [60, 18],
  draw(c, w, h) {
    roundRect(c, 1.5, 1.5, w - 3, h - 3, h * 0.3);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, '#f6e3a6'], [0.5, '#dcb966'], [1, '#a87f3a']);
    c.fill();
    c.strokeStyle = INK;
    c.lineWidth = 2;
    c.stroke();
    c.fillStyle = '#a8301f';
    for (const x of [0.14, 0.82]) c.fillRect(w * x, 2, w * 0.05, h - 4);
    c.fillStyle = 'rgba(43,29,20,.75)';
    for (const [x, wide] of [
      [0.28, 0.1],
      [0.42, 0.06],
      [0.52, 0.12],
      [0.68, 0.07],
    ] as const)
      c.fillRect(w * x, h * 0.36, w * wide, h * 0.26);
  },
};

export const quizPictures: Painters = { scene_quiz_hall_jpg: hall, dt_img_zhujian_png: slip };
