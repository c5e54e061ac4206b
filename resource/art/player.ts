import { type Context, icon, lacquer, lettering, linear, radial, roundRect, TURN, withShadow } from './brush';
import type { Painters } from './painters';

/** Draws rays that fade before the picture ends, so that its edge is invisible. */
const sunrays = (c: Context, w: number, h: number): void => {
  const reach = h / 2;
  c.translate(w / 2, h / 2);
  for (let i = 0; i < 24; i++) {
    c.rotate(Math.PI / 12);
    c.beginPath();
    c.moveTo(-10, 0);
    c.lineTo(-32, -reach);
    c.lineTo(32, -reach);
    c.lineTo(10, 0);
    c.fillStyle = linear(c, 0, 0, 0, -reach, [0, 'rgba(255,214,120,.34)'], [1, 'rgba(255,214,120,0)']);
    c.fill();
  }
  c.fillStyle = radial(
    c,
    0,
    0,
    reach,
    [0, 'rgba(255,236,180,.75)'],
    [0.5, 'rgba(255,200,90,.25)'],
    [1, 'rgba(255,200,90,0)'],
  );
  c.fillRect(-w / 2, -h / 2, w, h);
};

/** Draws a silk band with tails. */
const band = (c: Context, w: number, h: number): void => {
  const cloth = (points: [number, number][], colours: [string, string]) => {
    c.beginPath();
    for (const [x, y] of points) c.lineTo(x * w, y * h);
    c.closePath();
    c.fillStyle = linear(c, 0, 0, 0, h, [0, colours[0]], [1, colours[1]]);
    c.fill();
  };
  for (const side of [0, 1]) {
    const at = (x: number) => (side ? 1 - x : x);
    cloth(
      [
        [at(0), 0.3],
        [at(0.2), 0.3],
        [at(0.2), 0.96],
        [at(0), 0.96],
        [at(0.05), 0.63],
      ],
      ['#8c2418', '#5a130b'],
    );
  }
  withShadow(c, 10, 5, () =>
    cloth(
      [
        [0.1, 0.1],
        [0.9, 0.1],
        [0.9, 0.82],
        [0.1, 0.82],
      ],
      ['#d8553a', '#8c2418'],
    ),
  );
  c.strokeStyle = '#ffd27a';
  c.lineWidth = 3;
  for (const y of [0.18, 0.74]) {
    c.beginPath();
    c.moveTo(w * 0.1, h * y);
    c.lineTo(w * 0.9, h * y);
    c.stroke();
  }
};

/** Pictures of the level-up view, and the titles, chat bubbles and head frames that players can choose. */
export const playerPictures: Painters = {
  sj_img_ditu_png: { size: [720, 560], draw: sunrays },
  sj_img_hongbu_png: { size: [640, 150], draw: band },
  sj_img_shengji_png: {
    size: [420, 150],
    draw(c, w, h) {
      withShadow(c, 12, 6, () => lettering(c, '升级', w / 2, h / 2, 124, '#ffe9a8', '#5a1a0a', 9), 'rgba(0,0,0,.6)');
      const gold = linear(c, 0, h * 0.15, 0, h * 0.85, [0, '#fffbe0'], [0.5, '#ffd05a'], [1, '#e0861e']);
      lettering(c, '升级', w / 2, h / 2, 124, gold);
    },
  },
  sj_img_quan_png: {
    size: [460, 460],
    draw(c, w) {
      for (const [width, colour] of [
        [26, 'rgba(255,210,110,.16)'],
        [10, 'rgba(255,226,150,.4)'],
        [3, 'rgba(255,250,224,.9)'],
      ] as const) {
        c.beginPath();
        c.arc(w / 2, w / 2, w / 2 - 20, 0, TURN);
        c.lineWidth = width;
        c.strokeStyle = colour;
        c.stroke();
      }
    },
  },
  com_img_zhanli_png: {
    size: [520, 96],
    draw(c, w, h) {
      c.fillStyle = linear(
        c,
        0,
        0,
        w,
        0,
        [0, 'rgba(60,16,8,0)'],
        [0.2, 'rgba(92,22,12,.92)'],
        [0.7, 'rgba(60,16,8,.85)'],
        [1, 'rgba(60,16,8,0)'],
      );
      c.fillRect(0, 8, w, h - 16);
      for (const y of [8, h - 11]) {
        c.fillStyle = linear(c, 0, 0, w, 0, [0, 'rgba(255,210,122,0)'], [0.4, '#ffd27a'], [1, 'rgba(255,210,122,0)']);
        c.fillRect(0, y, w, 3);
      }
      icon(c, 'mailed-fist', 44, 20, 54, { fill: '#ffd27a', stroke: '#4a160c', width: 50 });
      lettering(c, '战力', 142, h / 2, 44, '#ffe9a8', '#4a160c', 4);
    },
  },
  com_img_ch1_png: plaque('初出茅庐', '#6b8f4a', '#2f4a1c'),
  com_img_ch2_png: plaque('一方诸侯', '#7a5aa8', '#33204f'),
  com_img_ch3_png: plaque('天下第一', '#d0562e', '#6a170c'),
  com_img_ltk1_png: bubble(['#fffdf4', '#f0e4c6'], '#b98a4a'),
  com_img_ltk2_png: bubble(['#f6eeff', '#dccaf2'], '#a070d0'),
  com_img_txk1_png: headFrame('#c98a4a', '#6a3a12'),
  box_01_png: headFrame('#c98a4a', '#6a3a12'),
  com_img_txk2_png: headFrame('#e8edf2', '#6f7c8c'),
  com_img_txk3_png: headFrame('#ffe08a', '#a3620e'),
  com_img_txk4_png: headFrame('#ff9a7a', '#8c2418', 'dragon-head'),
};

/** Paints the speech bubble of a player in the chat. */
function bubble([top, bottom]: [string, string], rim: string) {
  return {
    size: [96, 64] as [number, number],
    edge: 22,
    draw(c: Context, w: number, h: number) {
      withShadow(c, 4, 2, () => {
        roundRect(c, 4, 4, w - 8, h - 10, 16);
        c.fillStyle = linear(c, 0, 0, 0, h, [0, top], [1, bottom]);
        c.fill();
      });
      c.lineWidth = 3;
      c.strokeStyle = rim;
      c.stroke();
    },
  };
}

/** Paints a title on a board with bronze ends. */
function plaque(words: string, light: string, dark: string) {
  return {
    size: [210, 54] as [number, number],
    draw(c: Context, w: number, h: number) {
      lacquer(c, 8, 4, w - 16, h - 12, 10, { top: light, bottom: dark, rim: '#2a160c' });
      for (const x of [0, w - 30])
        icon(c, 'flower-emblem', x, h / 2 - 18, 30, { fill: '#ffd27a', stroke: '#4a260c', width: 50 });
      lettering(c, words, w / 2, h / 2 - 2, 30, '#fff1cf', '#2a160c', 2);
    },
  };
}

/** Paints the frame of a head, with a sign at the bottom. Heads are square, and the frame covers their corners. */
function headFrame(light: string, dark: string, sign = 'flower-emblem') {
  return {
    size: [124, 124] as [number, number],
    draw(c: Context, w: number) {
      for (const [width, colour] of [
        [14, '#2a160c'],
        [10, dark],
        [5, light],
      ] as const) {
        roundRect(c, 10, 10, w - 20, w - 20, 17);
        c.lineWidth = width;
        c.strokeStyle = colour;
        c.stroke();
      }
      icon(c, sign, w / 2 - 17, w - 36, 34, { fill: light, stroke: '#2a160c', width: 50 });
    },
  };
}
