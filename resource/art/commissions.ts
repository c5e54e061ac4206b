import { linear } from './brush';
import type { Painter, Painters } from './painters';
import { QUALITY } from './style';

/** Paints a pennant in the colour of a grade, with a cut tail. */
export const pennant = (grade: number): Painter => ({
  size: [240, 44],
  edge: [20, 4, 60, 4],
  draw(c, w, h) {
    const [dark, light] = QUALITY[grade]!;
    c.beginPath();
    for (const [x, y] of [
      [2, 4],
      [w - 4, 4],
      [w - 22, h / 2],
      [w - 4, h - 4],
      [2, h - 4],
    ] as const)
      c.lineTo(x, y);
    c.closePath();
    c.fillStyle = linear(c, 0, 0, w, 0, [0, dark], [0.5, light], [1, light]);
    c.fill();
    c.lineWidth = 2;
    c.strokeStyle = dark;
    c.stroke();
  },
});

/** The first picture is that of the highest grade. */
export const commissionPictures: Painters = Object.fromEntries(
  [6, 5, 4, 3, 2, 1].map((grade, index) => [`gj_img_rw${index + 1}_png`, pennant(grade)]),
);
