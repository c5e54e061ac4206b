import { lacquer, linear, radial, roundRect, TURN, withShadow } from './brush';
import type { Painters } from './painters';
import { style } from './style';
import { rowName } from './words';

const dot = (light: string, dark: string): Painters[string] => ({
  size: [20, 20],
  draw(c, w) {
    c.beginPath();
    c.arc(w / 2, w / 2, w / 2 - 2, 0, TURN);
    c.fillStyle = radial(c, w * 0.4, w * 0.35, w * 0.6, [0, light], [1, dark]);
    c.fill();
    c.strokeStyle = 'rgba(90,50,20,.6)';
    c.lineWidth = 1.5;
    c.stroke();
  },
});

const packs = '一 二 三 四 五 六 七 八 九 十 十一 十二'
  .split(' ')
  .map((level, index) => [`gz_fonts_lb${index + 1}_png`, rowName(`贵族${level}礼包`)]);

/** Pictures of the VIP levels. */
export const vipPictures: Painters = {
  ...Object.fromEntries(packs),
  gz_img_dian_png: dot('#d9c69a', '#a98f5e'),
  gz_img_dian2_png: dot('#fff0b0', '#e0861e'),
  /** The button for the next level, before its missions are completed. */
  hd_btn_yellow_2_png: {
    size: [180, 72],
    edge: [34, 30, 34, 30],
    draw: (c, w, h) => lacquer(c, 4, 2, w - 8, h - 10, h / 2.6, { top: '#dccfa8', bottom: '#a3905f', rim: '#5d4b30' }),
  },
  /** A card of silk in a golden rim. */
  gz_img_kapian_png: {
    size: [240, 240],
    edge: 40,
    draw(c, w, h) {
      withShadow(c, 10, 4, () => {
        roundRect(c, 6, 4, w - 12, h - 14, 22);
        c.fillStyle = '#5a2a14';
        c.fill();
      });
      roundRect(c, 8, 6, w - 16, h - 18, 20);
      c.fillStyle = linear(c, 0, 0, 0, h, [0, '#ffeab4'], [0.5, style.bronzeLight], [1, style.bronzeDark]);
      c.fill();
      roundRect(c, 13, 11, w - 26, h - 28, 16);
      c.fillStyle = linear(c, 0, 0, 0, h, [0, '#fff6de'], [1, '#f0d9a4']);
      c.fill();
    },
  },
};
