import { linear, roundRect } from './brush';
import { roundSign } from './frames';
import type { Painter, Painters } from './painters';

/** Paints the background of one side of a fight. */
const side = (light: string, dark: string): Painter => ({
  size: [96, 80],
  edge: 22,
  draw(c, w, h) {
    roundRect(c, 2, 2, w - 4, h - 4, 12);
    c.fillStyle = linear(c, 0, 0, 0, h, [0, light], [1, dark]);
    c.fill();
    c.strokeStyle = 'rgba(110,80,40,.5)';
    c.lineWidth = 2;
    c.stroke();
  },
});

export const recordPictures: Painters = {
  lxg_img_dzl_png: side('#f1f6fb', '#d3e0ec'),
  lxg_img_dzh_png: side('#fdf0e9', '#f2d5c6'),
  lxg_btn_bf_png: roundSign(56, 'play-button', 'yellow'),
  lxg_btn_dz_png: roundSign(56, 'thumb-up', 'red'),
  lxg_btn_fx_png: roundSign(56, 'share', 'blue'),
  zd_btn_cxa_png: roundSign(56, 'round-star', 'grey'),
  zd_btn_cxb_png: roundSign(56, 'round-star', 'yellow'),
};
