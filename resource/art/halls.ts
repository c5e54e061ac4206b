import { type Context, fade, hills, lettering, random, round } from './brush';
import { LANDS, pagoda, tent, tree } from './landscape';
import type { Painter, Painters } from './painters';

type Tone = [number, number, number];
type Spots = (c: Context, w: number, h: number) => void;

const WIDTH = 624;
const HEIGHT = 128;

const camp: Spots = (c, w, h) => {
  for (const [x, cloth] of [
    [0.62, '#a8442c'],
    [0.76, '#c9a45a'],
    [0.9, '#3d6a8a'],
  ] as const)
    tent(c, w * x, h * 0.9, 46, cloth);
};
const towers: Spots = (c, w, h) => {
  for (const [x, size] of [
    [0.66, 42],
    [0.8, 62],
    [0.92, 38],
  ] as const)
    pagoda(c, w * x, h * 0.96, size, '#5a2c20');
};
const woods =
  (land: keyof typeof LANDS): Spots =>
  (c, w, h) => {
    for (const x of [0.6, 0.7, 0.79, 0.88, 0.96]) tree(c, w * x, h * 0.95, 34 + ((x * 100) % 14), LANDS[land]);
  };

/** A mode's name, the light of its hour, and what stands there. */
const SCENES: Record<number, [name: string, sky: string, far: Tone, stands: Spots]> = {
  15: ['日常副本', '#f4d9a0', [176, 122, 74], camp],
  66: ['名将挑战', '#f0b98c', [142, 74, 52], towers],
  23: ['险路', '#cfe0d6', [95, 130, 118], woods('spring')],
  38: ['军团首领', '#e8a07a', [122, 52, 40], camp],
  71: ['四海征途', '#bfe0ea', [76, 127, 150], towers],
  25: ['北伐', '#dfe8ee', [125, 146, 162], woods('snow')],
  74: ['过五关', '#f2d48c', [160, 122, 60], towers],
  70: ['列传', '#efe0bc', [143, 122, 86], woods('autumn')],
  37: ['军团争霸', '#f0a878', [138, 58, 42], camp],
  76: ['影之试炼', '#b9a6cf', [78, 63, 112], woods('dusk')],
  62: ['屯田', '#e4ecb4', [127, 154, 74], woods('spring')],
  26: ['盗墓', '#b8a98c', [79, 68, 54], woods('dusk')],
  49: ['华容道', '#d8dcc0', [111, 124, 84], woods('autumn')],
  46: ['兵法研读', '#f0dcb4', [140, 106, 66], towers],
  36: ['阵营试炼', '#c8d8ea', [79, 106, 146], camp],
  68: ['摘星楼', '#8fa2d2', [47, 58, 108], towers],
  52: ['天梯', '#f4d2b0', [168, 96, 60], camp],
  43: ['皇城争霸', '#f2c27a', [150, 84, 44], towers],
  64: ['讨伐叛军', '#e2b06a', [128, 92, 40], camp],
  9: ['百家争鸣', '#dbe8d0', [106, 132, 92], towers],
  41: ['长坂坡', '#d6dfe8', [92, 112, 134], camp],
  50: ['逐鹿中原', '#ecd9a8', [134, 118, 70], woods('autumn')],
  19: ['天下第一', '#f0a890', [146, 56, 46], towers],
};

/** A strip of ink landscape with the mode's name on it. */
const strip = (system: number, [name, sky, far, stands]: (typeof SCENES)[number]): Painter => ({
  size: [WIDTH, HEIGHT],
  draw(c, w, h) {
    round(c, 0, 0, w, h, 12);
    c.clip();
    c.fillStyle = fade(c, 0, 0, 0, h, [0, sky], [1, '#fff6e0']);
    c.fillRect(0, 0, w, h);
    c.fillStyle = 'rgba(255,250,230,.85)';
    c.beginPath();
    c.arc(w * (0.5 + random(system)() * 0.12), h * 0.34, 17, 0, 7);
    c.fill();
    hills(c, w, h, h * 0.4, 3, system, far);
    stands(c, w, h);
    c.fillStyle = fade(c, 0, 0, w * 0.62, 0, [0, 'rgba(40,20,10,.62)'], [1, 'rgba(40,20,10,0)']);
    c.fillRect(0, 0, w, h);
    lettering(c, name, 30 + name.length * 24, h / 2, 48, '#fff3d0', '#3a1a0c', 4);
  },
});

export const hallPictures: Painters = Object.fromEntries(
  Object.entries(SCENES).map(([system, scene]) => [`hall_img_${system}_png`, strip(Number(system), scene)]),
);
