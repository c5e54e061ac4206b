import { type Context, canvas, icon, lettering, linear, radial, random, roundRect, TURN, withShadow } from './brush';
import { sign } from './frames';
import type { Painter, Painters } from './painters';
import { LACQUERS, type Lacquer, style } from './style';

const INK = '#2a1710';

/** Draws dark lacquered wood with a grain. */
function wood(c: Context, w: number, h: number): void {
  c.fillStyle = linear(c, 0, 0, 0, h, [0, '#6b2c1c'], [0.18, '#4c2016'], [1, '#24110b']);
  c.fillRect(0, 0, w, h);
  const next = random(11);
  for (let i = 0; i < 90; i++) {
    c.fillStyle = `rgba(255,190,120,${next() * 0.05})`;
    c.fillRect(next() * w, next() * h, 60 + next() * 160, 1);
  }
}

/** Draws a bronze rail with a light upper edge. */
function rail(c: Context, w: number, y: number, height: number): void {
  c.fillStyle = INK;
  c.fillRect(0, y - 1.5, w, height + 3);
  c.fillStyle = linear(c, 0, y, 0, y + height, [0, '#ffe3a0'], [0.4, style.bronzeLight], [1, style.bronzeDark]);
  c.fillRect(0, y, w, height);
}

/** Paints an icon of the menu on a round lacquered board, with its text below. */
const menuSign = (picture: string, words: string, colour: Lacquer, chosen = false): Painter => ({
  size: [100, 108],
  draw(c, w) {
    const [x, y, r] = [w / 2, 43, 39];
    if (chosen) {
      c.fillStyle = radial(c, x, y, 50, [0.6, 'rgba(255,214,110,.95)'], [1, 'rgba(255,190,70,0)']);
      c.fillRect(0, 0, w, 94);
    }
    const disc = (size: number, fill: string | ReturnType<typeof linear>) => {
      c.beginPath();
      c.arc(x, y, size, 0, TURN);
      c.fillStyle = fill;
      c.fill();
    };
    withShadow(c, 8, 4, () => disc(r, INK));
    disc(r - 2, linear(c, 0, y - r, 0, y + r, [0, '#ffe9b4'], [0.5, style.bronzeLight], [1, style.bronzeDark]));
    disc(r - 6, INK);
    disc(r - 7.5, linear(c, 0, y - r, 0, y + r, [0, colour.top], [1, colour.bottom]));
    c.save();
    c.beginPath();
    c.arc(x, y, r - 7.5, 0, TURN);
    c.clip();
    c.fillStyle = 'rgba(255,255,255,.2)';
    c.beginPath();
    c.ellipse(x, y - r * 0.62, r, r * 0.55, 0, 0, TURN);
    c.fill();
    c.restore();
    icon(c, picture, x - 23, y - 23, 46, { fill: '#fff6dd', stroke: 'rgba(50,20,8,.75)', width: 34 });
    lettering(c, words, x, 92, 27, chosen ? '#ffe27a' : '#fff3d6', '#4a1a0c', 3);
  },
});

const MENU: [name: string, picture: string, words: string][] = [
  ['zjm_btn_wujiang', 'overlord-helm', '武将'],
  ['zjm_btn_beibao', 'swap-bag', '行囊'],
  ['zjm_btn_youjian', 'envelope', '邮件'],
  ['zjm_btn_juntuan', 'flying-flag', '军团'],
  ['zjm_btn_guizu', 'queen-crown', '贵族'],
];

const menu = Object.fromEntries(
  MENU.flatMap(([name, picture, words]) => [
    [`${name}_png`, menuSign(picture, words, LACQUERS['red']!)],
    [`${name}2_png`, menuSign(picture, words, LACQUERS['yellow']!, true)],
  ]),
);

const toCity = menuSign('pagoda', '主城', LACQUERS['blue']!);
const toField = menuSign('crossed-swords', '征战', LACQUERS['green']!);

const greyed = ({ size, draw }: Painter): Painter => ({
  size,
  draw(c, w, h) {
    c.filter = 'grayscale(1)';
    c.drawImage(canvas(w, h, draw), 0, 0);
  },
});

/** The board under the menu. */
const menuBoard: Painter = {
  size: [720, 132],
  edge: [60, 40, 60, 40],
  draw(c, w, h) {
    c.fillStyle = linear(c, 0, 0, 0, 12, [0, 'rgba(0,0,0,0)'], [1, 'rgba(0,0,0,.45)']);
    c.fillRect(0, 0, w, 12);
    c.save();
    c.translate(0, 12);
    wood(c, w, h - 12);
    rail(c, w, 0, 6);
    c.restore();
  },
};

/** Pictures of the top and bottom bars. */
export const barPictures: Painters = {
  ...menu,
  // The grey picture of each pair stands for the scene where the player is.
  zjm_btn_zhucheng_png: toCity,
  zjm_btn_zhucheng2_png: greyed(toCity),
  zjm_btn_zhanchang_png: toField,
  zjm_btn_zhanchang2_png: greyed(toField),
  zjm_img_dbl_png: menuBoard,
  pc_zjm_img_dbl_png: menuBoard,
  /** Frame behind a window that does not fill the width of a wide stage. */
  zjm_img_dpdk_png: {
    size: [910, 232],
    draw(c, w, h) {
      const side = 91;
      c.save();
      c.translate(side, 0);
      wood(c, w - 2 * side, h);
      c.restore();
      for (const x of [side, w - side]) {
        c.save();
        c.translate(x + 3, 0);
        c.rotate(Math.PI / 2);
        rail(c, h, 0, 6);
        c.restore();
      }
    },
  },
  /** Fills the space beside the cutout of a phone's camera. */
  zjm_img_dbl2_png: { size: [720, 50], draw: wood },
  zjm_img_ding_png: {
    size: [720, 116],
    edge: [60, 30, 60, 30],
    draw(c, w, h) {
      wood(c, w, h - 14);
      rail(c, w, h - 20, 6);
      c.fillStyle = linear(c, 0, h - 12, 0, h, [0, 'rgba(0,0,0,.45)'], [1, 'rgba(0,0,0,0)']);
      c.fillRect(0, h - 12, w, 12);
    },
  },
  zjm_img_lb_png: sign('hunting-horn', '#ffe2a0', '#3a2412', 40),
  zjm_img_liaotian_png: {
    size: [200, 40],
    edge: [40, 14, 40, 14],
    draw(c, w, h) {
      roundRect(c, 1, 1, w - 2, h - 2, 19);
      c.fillStyle = 'rgba(28,16,10,.78)';
      c.fill();
      c.strokeStyle = 'rgba(224,181,104,.7)';
      c.lineWidth = 1.5;
      c.stroke();
    },
  },
  /** Background of an amount: a dark hollow in the wood. */
  zjm_img_huobi_png: {
    size: [120, 40],
    edge: [22, 14, 22, 14],
    draw(c, w, h) {
      roundRect(c, 1, 1, w - 2, h - 2, 19);
      c.fillStyle = linear(c, 0, 0, 0, h, [0, '#140906'], [1, '#331a10']);
      c.fill();
      c.strokeStyle = 'rgba(224,181,104,.65)';
      c.lineWidth = 1.5;
      c.stroke();
    },
  },
  zjm_img_touxiang_png: {
    size: [104, 104],
    draw(c, w, h) {
      c.lineWidth = 9;
      c.strokeStyle = INK;
      roundRect(c, 5, 5, w - 10, h - 10, 16);
      c.stroke();
      c.lineWidth = 6;
      c.strokeStyle = linear(c, 0, 0, 0, h, [0, '#ffeab4'], [0.5, style.bronzeLight], [1, style.bronzeDark]);
      c.stroke();
      c.lineWidth = 1.5;
      c.strokeStyle = 'rgba(90,42,14,.8)';
      roundRect(c, 8.5, 8.5, w - 17, h - 17, 13);
      c.stroke();
    },
  },
  /** Plate for the player's level, below his head. */
  zjm_img_dengji_png: {
    size: [52, 28],
    edge: [14, 10, 14, 10],
    draw(c, w, h) {
      roundRect(c, 1, 1, w - 2, h - 2, 12);
      c.fillStyle = INK;
      c.fill();
      roundRect(c, 2.5, 2.5, w - 5, h - 5, 11);
      c.fillStyle = linear(c, 0, 0, 0, h, [0, '#d8553a'], [1, '#8c2418']);
      c.fill();
      c.strokeStyle = style.bronzeLight;
      c.lineWidth = 1.5;
      c.stroke();
    },
  },
};
