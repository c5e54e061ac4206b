import { type BeastName, beast, beastHead } from './beasts';
import { radial } from './brush';
import type { Painter, Painters } from './painters';
import { dais } from './recruit';

/** The beasts of the four directions, and the colour of their light. */
const GUARDS: [name: BeastName, light: string][] = [
  ['青龙', '#58b0e8'],
  ['朱雀', '#ee6a3a'],
  ['白虎', '#f4f0dc'],
  ['玄武', '#62b07c'],
];

/** Paints a beast on its stone. */
const statue = (name: BeastName, light: string): Painter => ({
  size: [240, 240],
  draw(c, w, h) {
    c.fillStyle = radial(c, w / 2, h * 0.45, w / 2, [0, `${light}b0`], [1, `${light}00`]);
    c.fillRect(0, 0, w, h);
    dais(c, w / 2, h * 0.84, w * 0.4);
    const { size, draw } = beast(name, 196);
    c.translate((w - size[0]) / 2, 14);
    draw(c, ...size);
  },
});

const face = (name: BeastName): Painter => ({
  size: [104, 104],
  draw(c, w) {
    c.translate(w / 2, w * 0.55);
    c.scale(0.46, 0.46);
    beastHead(c, name);
  },
});

export const totemPictures: Painters = Object.fromEntries(
  GUARDS.flatMap(([name, light], index) => [
    [`tut_img_ss${'abcd'[index]}_png`, face(name)],
    [`tut_img_ss${index + 1}_png`, statue(name, light)],
  ]),
);
