import { fade, glow, icon, shaded } from './brush';
import type { Painter, Painters } from './painters';

/** The beasts of the four quarters: sign, light, colour, dark. */
const BEASTS: [sign: string, light: string, colour: string, dark: string][] = [
  ['dragon-head', '#dff6ff', '#58b0e8', '#17456f'],
  ['eagle-emblem', '#fff0c8', '#ee6a3a', '#7c1e12'],
  ['tiger-head', '#ffffff', '#d9dde6', '#5d6878'],
  ['turtle', '#e4ffe0', '#62b07c', '#1f4f3a'],
];

const beast = ([sign, light, colour, dark]: (typeof BEASTS)[number], size: number): Painter => ({
  size: [size, size],
  draw(c, w) {
    c.fillStyle = glow(c, w / 2, w / 2, w / 2, [0, `${colour}99`], [1, `${colour}00`]);
    c.fillRect(0, 0, w, w);
    const at = w * 0.14;
    shaded(
      c,
      w * 0.06,
      w * 0.03,
      () => icon(c, sign, at, at, w * 0.72, { fill: dark, stroke: '#2a160c', width: 40 }),
      'rgba(30,14,6,.6)',
    );
    icon(c, sign, at, at, w * 0.72, { fill: fade(c, 0, 0, 300, 512, [0, light], [0.5, colour], [1, dark]) });
  },
});

export const totemPictures: Painters = Object.fromEntries(
  BEASTS.flatMap((look, index) => [
    [`tut_img_ss${'abcd'[index]}_png`, beast(look, 104)],
    [`tut_img_ss${index + 1}_png`, beast(look, 240)],
  ]),
);
