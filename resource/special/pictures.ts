import { lettering, withShadow } from '../art/brush';
import { roundSign } from '../art/frames';
import type { Painter, Painters } from '../art/painters';
import { ageSign, startBackground, startPage } from '../art/start';

/** Size of the start screen's buttons, in pixels. */
const BUTTON = 76;

/**
 * Title and generals that channels show in front of the start screens' landscape. The title is the same in simplified
 * and in traditional Chinese (`fanti`).
 */
const foreground: Painter = {
  size: [720, 1280],
  draw(c, w, h) {
    withShadow(
      c,
      18,
      6,
      () => lettering(c, '群雄逐鹿', w / 2, 250, 140, '#2a1710', '#f7ecd2', 6),
      'rgba(60,30,10,.45)',
    );
    const { size, draw } = startPage['start_heroes_png']!;
    c.translate((w - size[0]) / 2, (h - size[1]) / 2 + 25);
    draw(c, ...size);
  },
};

/** Pictures that the start script and the channels' shells load by their address, by file name. */
export const specials: Painters = {
  'ageImg.png': ageSign,
  'btn_kefu.png': roundSign(BUTTON, 'talk', 'green'),
  'btn_fantikefu.png': roundSign(BUTTON, 'talk', 'green'),
  'btn_facebook.png': roundSign(BUTTON, 'thumb-up', 'blue'),
  'btn_accManage.png': roundSign(BUTTON, 'id-card', 'yellow'),
  'dl_bg_dqdt.jpg': { size: [720, 1280], draw: startBackground.draw },
  'dl_bg_dqrw.png': foreground,
  'dl_bg_dqrw_fanti.png': foreground,
};
