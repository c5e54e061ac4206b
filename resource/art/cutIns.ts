import { skin_base } from '../config/skin';
import { linear, random } from './brush';
import { general, type Pose } from './figures/figures';
import { lookOf } from './figures/looks';
import type { Painter, Painters } from './painters';

/** The pose of the portraits, which show generals from the waist up. */
const READY: Pose = { arm: -0.5, tilt: 0.2, off: 0.5, lean: 0.05, wind: 0.9 };
const SCALE = 2.45;
/** Height of the waist above the feet, in pixels of the figure. */
const WAIST = 44;
/** Width of the soft edge that hides where a long weapon or a cape leaves the picture. */
const SOFT = 46;

/** The portrait of a general before his strongest skill. Each is a file of its own, because it is large. */
const portrait = (name: string): Painter => ({
  size: [420, 384],
  draw(c, w, h) {
    c.save();
    c.translate(w * 0.46, h + WAIST * SCALE);
    c.scale(SCALE, SCALE);
    general(c, lookOf(name), READY);
    c.restore();
    c.globalCompositeOperation = 'destination-in';
    for (const edge of [
      linear(c, 0, 0, 0, SOFT, [0, 'rgba(0,0,0,0)'], [1, '#000']),
      linear(c, 0, 0, SOFT, 0, [0, 'rgba(0,0,0,0)'], [1, '#000']),
      linear(c, w, 0, w - SOFT, 0, [0, 'rgba(0,0,0,0)'], [1, '#000']),
    ]) {
      c.fillStyle = edge;
      c.fillRect(0, 0, w, h);
    }
  },
});

/** The strip behind a portrait: speed lines on dark ground. The client tints it in the colour of the country. */
const strip: Painter = {
  size: [400, 120],
  draw(c, w, h) {
    c.fillStyle = linear(c, 0, 0, 0, h, [0, 'rgba(44,34,30,.9)'], [0.5, 'rgba(92,78,70,.9)'], [1, 'rgba(44,34,30,.9)']);
    c.fillRect(0, 4, w, h - 8);
    const next = random(7);
    for (let i = 0; i < 34; i++) {
      const [x, y, length] = [next() * w - 60, 10 + next() * (h - 20), 50 + next() * 150];
      c.fillStyle = linear(
        c,
        x,
        0,
        x + length,
        0,
        [0, 'rgba(255,255,255,0)'],
        [0.7, 'rgba(255,255,255,.75)'],
        [1, 'rgba(255,255,255,0)'],
      );
      c.fillRect(x, y, length, 0.8 + next() * 2);
    }
    c.fillStyle = '#ffffff';
    for (const y of [4, h - 7]) c.fillRect(0, y, w, 3);
    c.globalCompositeOperation = 'destination-in';
    const [none, all] = ['rgba(0,0,0,0)', '#000'];
    c.fillStyle = linear(c, 0, 0, w, 0, [0, none], [0.16, all], [0.84, all], [1, none]);
    c.fillRect(0, 0, w, h);
  },
};

export const cutInPictures: Painters = {
  zd_img_jueji_png: strip,
  // "wj" are generals and soldiers. State treasures have no portrait.
  ...Object.fromEntries(
    Object.values(skin_base).flatMap(({ id, picture, name }) =>
      picture === 'wj' ? [[`zd_jueji_${id}_png`, portrait(name)]] : [],
    ),
  ),
};
