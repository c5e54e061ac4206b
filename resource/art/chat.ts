import { type Context, icon, lettering, linear, roundRect, TURN, withShadow } from './brush';
import { roundSign, sign } from './frames';
import type { Painter, Painters } from './painters';

const SIZE = 72;
const INK = '#5a2c0a';

/** Draws a line through points of a face, which is 72 pixels wide. */
function stroke(c: Context, path: (c: Context) => void, colour = INK, width = 4): void {
  c.beginPath();
  path(c);
  c.strokeStyle = colour;
  c.lineWidth = width;
  c.lineCap = 'round';
  c.stroke();
}

const eyes = (c: Context, y = 31): void => {
  c.fillStyle = INK;
  for (const x of [25, 47]) {
    c.beginPath();
    c.ellipse(x, y, 3.6, 5.2, 0, 0, TURN);
    c.fill();
  }
};

const closedEyes = (c: Context, up: boolean): void => {
  for (const x of [25, 47]) stroke(c, p => p.arc(x, up ? 34 : 28, 6, up ? Math.PI : 0, up ? 0 : Math.PI));
};

const smile = (c: Context, r = 13): void => stroke(c, p => p.arc(36, 41, r, 0.35, Math.PI - 0.35));

const openMouth = (c: Context, w: number, h: number, y = 50): void => {
  c.beginPath();
  c.ellipse(36, y, w, h, 0, 0, TURN);
  c.fillStyle = '#8c2a1a';
  c.fill();
};

const drops = (c: Context, colour: string, w: number, h: number, y: number, xs: number[]): void => {
  c.fillStyle = colour;
  for (const x of xs) {
    c.beginPath();
    c.ellipse(x, y, w, h, 0, 0, TURN);
    c.fill();
  }
};

const face = (draw: (c: Context) => void, [light, dark] = ['#ffe98a', '#f2a92c']): Painter => ({
  size: [SIZE, SIZE],
  draw(c) {
    c.beginPath();
    c.arc(36, 36, 32, 0, TURN);
    c.fillStyle = linear(c, 0, 4, 0, 68, [0, light!], [1, dark!]);
    withShadow(c, 4, 2, () => c.fill(), 'rgba(80,40,0,.4)');
    c.strokeStyle = '#b86a12';
    c.lineWidth = 2;
    c.stroke();
    draw(c);
  },
});

const objectEmoji = (name: string, light: string, dark: string): Painter => ({
  size: [SIZE, SIZE],
  draw: c =>
    icon(c, name, 4, 4, 64, { fill: linear(c, 0, 0, 0, 512, [0, light], [1, dark]), stroke: '#4a2408', width: 26 }),
});

/** Faces in the order in which players can choose them. */
const EMOJI: Painter[] = [
  face(c => {
    eyes(c);
    smile(c);
  }),
  face(c => {
    closedEyes(c, true);
    openMouth(c, 13, 10, 48);
  }),
  face(c => {
    closedEyes(c, false);
    drops(c, '#5ab4f0', 4, 9, 42, [22, 50]);
    stroke(c, p => p.arc(36, 58, 8, Math.PI + 0.4, -0.4));
  }),
  face(
    c => {
      eyes(c, 34);
      stroke(c, p => {
        p.moveTo(17, 22);
        p.lineTo(30, 28);
        p.moveTo(55, 22);
        p.lineTo(42, 28);
      });
      stroke(c, p => p.arc(36, 58, 9, Math.PI + 0.4, -0.4));
    },
    ['#ffb07a', '#dc4a22'],
  ),
  face(c => {
    eyes(c, 28);
    openMouth(c, 7, 10);
  }),
  face(c => {
    closedEyes(c, true);
    drops(c, 'rgba(240,90,80,.55)', 7, 5, 43, [17, 55]);
    smile(c, 8);
  }),
  objectEmoji('prayer', '#ffe3a6', '#d8934a'),
  objectEmoji('beer-horn', '#ffe08a', '#b0701c'),
  objectEmoji('thumb-up', '#ffe3a6', '#e09a3c'),
  objectEmoji('muscle-up', '#ffd9b0', '#d0763c'),
  objectEmoji('laurels-trophy', '#fff0a0', '#dc9a18'),
  objectEmoji('hand', '#ffe3c0', '#d8934a'),
];

/** Paints the name of a channel, or one letter of it if the picture is small. */
const plate = (words: string, colour: string): Painter => ({
  size: [60, 60],
  draw(c, w, h) {
    const inset = words.length > 1 ? 8 : 3;
    roundRect(c, 3, inset, w - 6, h - 2 * inset, 10);
    c.fillStyle = colour;
    c.fill();
    c.strokeStyle = 'rgba(255,226,160,.9)';
    c.lineWidth = 2.5;
    c.stroke();
    lettering(c, words, w / 2, h / 2, words.length > 1 ? 25 : 42, '#fffaf3', 'rgba(30,14,6,.7)', 2);
  },
});

const CHANNELS: [picture: string, words: string, colour: string][] = [
  ['kuafu', '跨', '#a8402c'],
  ['shijie', '世', '#2f7fa8'],
  ['juntuan', '军', '#4d8a2c'],
  ['siliao', '私', '#8a4fa8'],
  ['xitong', '系', '#b07818'],
  ['dati', '答', '#3a8a7a'],
  ['bisai', '赛', '#a8602c'],
  ['zhanchang', '战', '#8c3a3a'],
  ['zhenying', '阵', '#5a6ab0'],
  ['huangcheng', '皇', '#b0902c'],
  ['zhongyuan', '原', '#7a5a3a'],
];

export const chatPictures: Painters = {
  ...Object.fromEntries(EMOJI.map((painter, index) => [`lt_img_bq${index + 1}_png`, painter])),
  ...Object.fromEntries(CHANNELS.map(([name, words, colour]) => [`lt_img_${name}_png`, plate(words, colour)])),
  com_img_fxkf_png: plate('跨服', '#a8402c'),
  com_img_fxsj_png: plate('世界', '#2f7fa8'),
  com_img_fxlm_png: plate('军团', '#4d8a2c'),
  com_img_fxhy_png: plate('好友', '#8a4fa8'),
  lt_img_xin_png: plate('新', '#c0301c'),
  chat_selfab_png: sign('hunting-horn', '#ffe2a0', '#8c3a14', 46),
  lt_btn_haoyou_png: roundSign(68, 'three-friends', 'green'),
  lt_btn_laba_png: roundSign(68, 'hunting-horn', 'red'),
  lt_btn_biaoqing_png: face(c => {
    eyes(c);
    smile(c);
  }),
};
