import { linear, radial, roundRect, withShadow } from './brush';
import { drawItem } from './items';
import type { Painter, Painters } from './painters';

/** Paints a card of silk in a golden rim, with its sign on top. */
const card = (light: string, dark: string, sign: 'crown' | 'card'): Painter => ({
  size: [315, 640],
  draw(c, w, h) {
    withShadow(c, 8, 4, () => {
      roundRect(c, 5, 4, w - 10, h - 12, 20);
      c.fillStyle = linear(c, 0, 0, 0, h, [0, '#fff0bc'], [0.5, '#d9a24c'], [1, '#8f5a20']);
      c.fill();
    });
    roundRect(c, 10, 9, w - 20, h - 22, 16);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, light], [1, dark]);
    c.fill();
    c.save();
    c.clip();
    c.fillStyle = radial(c, w / 2, 120, 190, [0, 'rgba(255,246,208,.75)'], [1, 'rgba(255,246,208,0)']);
    c.fillRect(0, 0, w, 320);
    c.restore();
    drawItem(c, sign, w / 2 - 55, 66, 110);
  },
});

/** Paints the background of a card's text. */
const sheet = (rim: string): Painter => ({
  size: [270, 200],
  edge: 20,
  draw(c, w, h) {
    roundRect(c, 2, 2, w - 4, h - 4, 14);
    c.fillStyle = '#fffaf0';
    c.fill();
    c.lineWidth = 2.5;
    c.strokeStyle = rim;
    c.stroke();
  },
});

export const monthCardPictures: Painters = {
  com_yeka1_png: card('#f0a850', '#a8431f', 'card'),
  com_yeka2_png: card('#9a7ad8', '#40307c', 'crown'),
  com_yekab1_png: sheet('#d9a24c'),
  com_yekab2_png: sheet('#b59ae0'),
};
