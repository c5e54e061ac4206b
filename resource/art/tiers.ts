import { roundRect } from './brush';
import { row } from './frames';
import type { Painters } from './painters';

export const tierPictures: Painters = {
  com_img_klss_png: row,
  // A highlighted row, with a golden border.
  com_img_klss1a_png: {
    ...row,
    draw(c, w, h) {
      row.draw(c, w, h);
      roundRect(c, 6, 5, w - 12, h - 13, 10);
      c.lineWidth = 3;
      c.strokeStyle = '#e0b568';
      c.stroke();
    },
  },
};
