import { type Context, fade, glow, hills, icon, lettering, random, round, shade, shaded } from './brush';
import { roundSign } from './frames';
import { banner, LANDS, meadow, pagoda, path, tree } from './landscape';
import type { Painter, Painters } from './painters';
import { CITY_MAP, CITY_PLACES } from './places';
import { style } from './style';

const INK = '#2a1a12';

interface Hall {
  /** Width of the lowest floor. */
  width: number;
  floors: number;
  roof: string;
  wall: string;
  sign?: string;
}

/** A hall with swept roofs, its foot in the middle of the bottom edge. */
function hall(c: Context, x: number, y: number, { width, floors, roof, wall, sign }: Hall): void {
  c.save();
  c.translate(x, y);
  c.lineJoin = 'round';
  c.strokeStyle = INK;
  c.fillStyle = 'rgba(30,22,12,.3)';
  c.beginPath();
  c.ellipse(0, -4, width * 0.66, width * 0.14, 0, 0, 7);
  c.fill();
  for (const [step, stone] of [
    [0, '#cbbd9c'],
    [1, '#e2d6b8'],
  ] as const) {
    c.fillStyle = stone;
    c.lineWidth = 3;
    c.beginPath();
    c.roundRect(-width * 0.6 + step * 8, -14 - step * 10, width * 1.2 - step * 16, 12, 3);
    c.fill();
    c.stroke();
  }
  let base = -24;
  for (let floor = 0; floor < floors; floor++) {
    const w = width * (1 - floor * 0.24);
    const h = width * (floor ? 0.2 : 0.3);
    c.fillStyle = fade(c, 0, base - h, 0, base, [0, wall], [1, shade(wall, 0.72)]);
    c.lineWidth = 3;
    c.fillRect(-w * 0.42, base - h, w * 0.84, h);
    c.strokeRect(-w * 0.42, base - h, w * 0.84, h);
    const columns = floor ? 3 : 5;
    for (let i = 0; i < columns; i++) {
      const at = -w * 0.42 + (w * 0.84 * i) / (columns - 1);
      c.fillStyle = '#9c3322';
      c.fillRect(at - 4, base - h, 8, h);
      c.lineWidth = 2;
      c.strokeRect(at - 4, base - h, 8, h);
    }
    if (!floor) {
      door(c, w * 0.2, base, h * 0.82);
      for (const side of [-1, 1]) lattice(c, side * w * 0.257, base - h * 0.72, w * 0.12, h * 0.46);
    }
    base -= h;
    const eaves = w * 0.66;
    const ridge = w * (floor === floors - 1 ? 0.3 : 0.46);
    const rise = width * (floor === floors - 1 ? 0.3 : 0.15);
    c.beginPath();
    c.moveTo(-eaves, base - 6);
    c.quadraticCurveTo(-eaves * 0.7, base - 2, -ridge, base - rise);
    c.lineTo(ridge, base - rise);
    c.quadraticCurveTo(eaves * 0.7, base - 2, eaves, base - 6);
    c.quadraticCurveTo(0, base + 12, -eaves, base - 6);
    c.closePath();
    c.fillStyle = fade(c, 0, base - rise, 0, base + 6, [0, roof], [1, shade(roof, 0.55)]);
    c.lineWidth = 3;
    c.fill();
    c.stroke();
    c.save();
    c.clip();
    c.strokeStyle = 'rgba(255,255,255,.16)';
    c.lineWidth = 2;
    for (let i = -9; i <= 9; i++) {
      c.beginPath();
      c.moveTo((ridge * i) / 9, base - rise);
      c.lineTo((eaves * i) / 8, base + 8);
      c.stroke();
    }
    c.restore();
    c.fillStyle = style.bronzeLight;
    c.strokeStyle = INK;
    c.lineWidth = 2;
    for (const side of [-1, 1]) {
      c.beginPath();
      c.arc(side * eaves, base - 9, 5, 0, 7);
      c.fill();
      c.stroke();
    }
    c.beginPath();
    c.roundRect(-ridge - 5, base - rise - 7, ridge * 2 + 10, 9, 4);
    c.fill();
    c.stroke();
    base -= rise;
  }
  for (const side of [-1, 1]) {
    c.beginPath();
    c.moveTo(side * width * (0.3 - 0.07 * floors) * 0.9, base - 4);
    c.quadraticCurveTo(side * width * 0.26, base - 8, side * width * 0.2, base - 24);
    c.quadraticCurveTo(side * width * 0.14, base - 14, side * width * 0.1, base - 5);
    c.closePath();
    c.fillStyle = style.bronzeLight;
    c.fill();
    c.stroke();
  }
  if (sign) medallion(c, 0, base + width * 0.16, width * 0.13, sign);
  c.restore();
}

/** Two red wings with studs, over three steps. */
function door(c: Context, width: number, base: number, height: number): void {
  c.fillStyle = fade(c, -width / 2, 0, width / 2, 0, [0, '#8c2418'], [0.5, '#5a130b'], [1, '#8c2418']);
  c.fillRect(-width / 2, base - height, width, height);
  c.lineWidth = 2;
  c.strokeRect(-width / 2, base - height, width, height);
  c.beginPath();
  c.moveTo(0, base - height);
  c.lineTo(0, base);
  c.stroke();
  c.fillStyle = style.bronzeLight;
  for (const side of [-1, 1])
    for (const y of [0.3, 0.55, 0.8]) c.fillRect(side * width * 0.22 - 1.5, base - height * y, 3, 3);
  for (let step = 0; step < 3; step++) {
    c.fillStyle = step % 2 ? '#d4c6a4' : '#efe4c8';
    c.fillRect(-width * (0.6 + step * 0.1), base + step * 7, width * (1.2 + step * 0.2), 7);
    c.strokeRect(-width * (0.6 + step * 0.1), base + step * 7, width * (1.2 + step * 0.2), 7);
  }
}

/** A lit window behind wooden bars. */
function lattice(c: Context, x: number, y: number, width: number, height: number): void {
  c.fillStyle = '#ffdc8a';
  c.fillRect(x - width / 2, y, width, height);
  c.lineWidth = 1.4;
  c.beginPath();
  for (let i = 1; i < 4; i++) {
    c.moveTo(x - width / 2 + (width * i) / 4, y);
    c.lineTo(x - width / 2 + (width * i) / 4, y + height);
  }
  c.moveTo(x - width / 2, y + height / 2);
  c.lineTo(x + width / 2, y + height / 2);
  c.stroke();
  c.lineWidth = 2;
  c.strokeRect(x - width / 2, y, width, height);
}

/** What a hall is for, on a round board before its roof. */
function medallion(c: Context, x: number, y: number, r: number, sign: string): void {
  for (const [size, fill] of [
    [r, INK],
    [r - 2.5, style.bronzeLight],
    [r - 5.5, '#8c2418'],
  ] as const) {
    c.beginPath();
    c.arc(x, y, size, 0, 7);
    c.fillStyle = fill;
    c.fill();
  }
  icon(c, sign, x - r * 0.6, y - r * 0.6, r * 1.2, { fill: '#ffe9b8' });
}

const building = (rules: Hall, w = 240, h = 240, around?: (c: Context, w: number, h: number) => void): Painter => ({
  size: [w, h],
  draw(c) {
    around?.(c, w, h);
    hall(c, w / 2, h - 8, rules);
  },
});

const LAND = LANDS.spring;
/** The street from the gate upwards. */
const MIDDLE = CITY_MAP.width / 2;
const PAVED = { ...LAND, earth: '#e3d2a6' };

type Street = [width: number, points: [number, number][]];

/** One street from the gate to the highest hall, and one from it to each court. */
const STREETS: Street[] = [
  ...Object.values(CITY_PLACES)
    .filter(({ x }) => x !== MIDDLE)
    .map(
      ({ x, y }): Street => [
        66,
        [
          [MIDDLE, y + 70],
          [x, y - 14],
        ],
      ],
    ),
  [
    116,
    [
      [MIDDLE, CITY_MAP.height + 40],
      [MIDDLE, CITY_PLACES.guoqi.y],
    ],
  ],
];

const ROOFS = ['#6a7078', '#7c6a58', '#5f7480'];

/** Rows of small houses behind and between the halls. */
const HOUSES: [x: number, y: number, count: number][] = [
  [110, 620, 3],
  [1180, 610, 3],
  [60, 850, 2],
  [1290, 850, 2],
  [500, 870, 1],
  [925, 870, 1],
  [70, 1180, 2],
  [1290, 1170, 2],
  [560, 1150, 1],
  [885, 1150, 1],
  [90, 1400, 4],
  [1070, 1420, 4],
];

type Standing = [y: number, draw: () => void];

/** The city from above its gate: hills behind, a wall around, streets, gardens and a pond within. */
const ground: Painter = {
  size: [CITY_MAP.width, CITY_MAP.height],
  draw(c, w, h) {
    const horizon = 470;
    c.save();
    c.translate(0, horizon - 60);
    meadow(c, w, h - horizon + 60, LAND, 17);
    c.restore();
    sky(c, w, horizon);
    for (const [width, points] of STREETS) path(c, points, width + 14, { ...PAVED, earth: '#b9a676' });
    for (const [width, points] of STREETS) path(c, points, width, PAVED);
    for (const { x, y } of Object.values(CITY_PLACES)) plaza(c, x, y - 14, 150);
    pond(c, 205, 1290, 130);
    pond(c, 1245, 1290, 120);
    wall(c, 0, w, horizon + 24, 44);
    const standing: Standing[] = [];
    const next = random(5);
    for (const [x, y, count] of HOUSES) {
      for (let i = 0; i < count; i++) {
        const [at, foot] = [x + i * 84, y + (i % 2) * 26];
        const rules = { width: 62 + next() * 10, floors: 1, roof: ROOFS[Math.floor(next() * 3)]!, wall: '#ecdcb8' };
        standing.push([foot, () => hall(c, at, foot, rules)]);
      }
    }
    for (const [x, y] of gardens(next, w)) {
      const land = next() > 0.6 ? { ...LAND, leaf: '#f0a2b2' } : LAND;
      const size = 50 + next() * 26;
      standing.push([y, () => tree(c, x, y, size, land)]);
    }
    for (const side of [-1, 1])
      for (const y of [1120, 1240, 1380]) standing.push([y, () => lantern(c, MIDDLE + side * 74, y)]);
    for (const [, draw] of standing.sort(([a], [b]) => a - b)) draw();
    wall(c, 0, w, 1520, 70);
    hall(c, MIDDLE, 1530, { width: 250, floors: 2, roof: '#3f6f78', wall: '#d8c49a' });
    for (const side of [-1, 1]) banner(c, MIDDLE + side * 210 - 16, 1466, 90, '#a8321f', '汉');
    c.fillStyle = fade(c, 0, 1500, 0, h, [0, 'rgba(30,20,10,0)'], [1, 'rgba(30,20,10,.45)']);
    c.fillRect(0, 1500, w, h - 1500);
  },
};

function sky(c: Context, w: number, horizon: number): void {
  c.save();
  c.beginPath();
  c.rect(0, 0, w, horizon + 10);
  c.clip();
  c.fillStyle = fade(c, 0, 0, 0, horizon, [0, '#f6e3b8'], [0.55, '#e6cd98'], [1, '#cfc48c']);
  c.fillRect(0, 0, w, horizon + 10);
  c.fillStyle = glow(c, 1010, 130, 260, [0, 'rgba(255,190,120,.7)'], [1, 'rgba(255,190,120,0)']);
  c.fillRect(700, 0, w, horizon);
  c.fillStyle = '#d5452c';
  c.beginPath();
  c.arc(1010, 130, 52, 0, 7);
  c.fill();
  hills(c, w, horizon + 110, 130, 5, 33, [126, 122, 96]);
  pagoda(c, 300, 410, 130, '#4d4a38');
  c.restore();
}

/** A round court of stone slabs before a hall. */
function plaza(c: Context, x: number, y: number, r: number): void {
  c.save();
  c.translate(x, y);
  c.scale(1, 0.42);
  for (const [size, color] of [
    [r + 7, '#a08e62'],
    [r, '#dccb9e'],
    [r * 0.84, '#ead9b0'],
  ] as const) {
    c.beginPath();
    c.arc(0, 0, size, 0, 7);
    c.fillStyle = color;
    c.fill();
  }
  c.strokeStyle = 'rgba(130,108,66,.45)';
  c.lineWidth = 3;
  for (let i = 0; i < 16; i++) {
    const angle = (i / 16) * Math.PI * 2;
    c.beginPath();
    c.moveTo(Math.cos(angle) * r * 0.84, Math.sin(angle) * r * 0.84);
    c.lineTo(Math.cos(angle) * r, Math.sin(angle) * r);
    c.stroke();
  }
  c.restore();
}

function pond(c: Context, x: number, y: number, r: number): void {
  c.save();
  c.translate(x, y);
  c.scale(1, 0.5);
  for (const [size, color] of [
    [r + 12, '#8d8a62'],
    [r, '#4f9cae'],
    [r * 0.86, '#6fb8c6'],
  ] as const) {
    c.beginPath();
    c.ellipse(0, 0, size, size * 0.86, 0.1, 0, 7);
    c.fillStyle = color;
    c.fill();
  }
  const next = random(x);
  for (let i = 0; i < 9; i++) {
    const [px, py] = [(next() - 0.5) * r * 1.3, (next() - 0.5) * r];
    c.fillStyle = '#5f9a52';
    c.beginPath();
    c.arc(px, py, 13, 0.4, 6.2);
    c.lineTo(px, py);
    c.fill();
    if (i % 3) continue;
    c.fillStyle = '#f6b3c6';
    c.beginPath();
    c.arc(px + 4, py - 8, 8, 0, 7);
    c.fill();
  }
  c.restore();
}

function lantern(c: Context, x: number, y: number): void {
  c.fillStyle = INK;
  c.fillRect(x - 2, y - 46, 4, 46);
  c.fillStyle = glow(c, x, y - 50, 34, [0, 'rgba(255,180,90,.55)'], [1, 'rgba(255,180,90,0)']);
  c.fillRect(x - 34, y - 84, 68, 68);
  c.beginPath();
  c.ellipse(x, y - 50, 10, 12, 0, 0, 7);
  c.fillStyle = '#e0402a';
  c.fill();
  c.lineWidth = 2;
  c.strokeStyle = INK;
  c.stroke();
}

/** Trees stand where there is neither street nor court. */
function gardens(next: () => number, w: number): [number, number][] {
  const spots: [number, number][] = [];
  const free = (x: number, y: number) =>
    Math.abs(x - MIDDLE) > 96 &&
    Object.values(CITY_PLACES).every(place => Math.abs(x - place.x) > 165 || y < place.y - 190 || y > place.y + 66) &&
    [205, 1245].every(pool => Math.hypot(x - pool, (y - 1290) * 1.8) > 165);
  while (spots.length < 74) {
    const [x, y] = [next() * w, 540 + next() * 920];
    if (free(x, y) && spots.every(([a, b]) => Math.hypot(a - x, b - y) > 46)) spots.push([x, y]);
  }
  return spots;
}

/** A stone wall with battlements; its foot is at `y`. */
function wall(c: Context, from: number, to: number, y: number, height: number): void {
  c.lineWidth = 3;
  c.strokeStyle = INK;
  c.fillStyle = fade(c, 0, y - height, 0, y, [0, '#cfc2a2'], [1, '#8d7f62']);
  c.fillRect(from - 4, y - height, to - from + 8, height);
  c.strokeRect(from - 4, y - height, to - from + 8, height);
  for (let x = from; x < to; x += height * 0.5) {
    c.fillStyle = '#cfc2a2';
    c.fillRect(x, y - height - height * 0.25, height * 0.3, height * 0.27);
    c.strokeRect(x, y - height - height * 0.25, height * 0.3, height * 0.25);
  }
  c.strokeStyle = 'rgba(60,44,28,.28)';
  c.lineWidth = 2;
  for (let row = 1; row < 4; row++) {
    c.beginPath();
    c.moveTo(from, y - (height * row) / 4);
    c.lineTo(to, y - (height * row) / 4);
    c.stroke();
  }
}

/** Names over the city's halls, in brush on a lacquered board. */
const PLATES: Record<string, string> = {
  zjm_font_yzdt_png: '远征大厅',
  zjm_font_bwc_png: '比武场',
  zjm_font_tjp_png: '铁匠铺',
  zjm_font_xshd_png: '限时活动',
  zjm_font_xs_png: '集市',
  zjm_font_jxg_png: '聚贤阁',
  zjm_font_czmb_png: '藏珍秘宝',
  zjm_font_gqg_png: '国器阁',
};

const plateWords = (text: string): Painter => ({
  size: [text.length * 27 + 16, 34],
  draw: (c, w, h) => lettering(c, text, w / 2, h / 2, 27, '#fff3d2', '#5a1a0c', 2.5),
});

const cloud: Painter = {
  size: [470, 130],
  draw(c, w, h) {
    const next = random(w);
    for (let i = 0; i < 16; i++) {
      const x = w * (0.12 + next() * 0.76);
      const r = 26 + next() * 34;
      c.fillStyle = glow(c, x, h * 0.55, r * 1.4, [0, 'rgba(255,252,240,.5)'], [1, 'rgba(255,252,240,0)']);
      c.beginPath();
      c.ellipse(x, h * 0.55, r * 1.6, r * 0.7, 0, 0, 7);
      c.fill();
    }
  },
};

const feature = (sign: string, color = 'red'): Painter => roundSign(76, sign, color);

export const cityPictures: Painters = {
  zjm_bg_jpg: ground,
  zjm_img_yzdt_png: building({ width: 170, floors: 2, roof: '#3f6f78', wall: '#ead9b0', sign: 'crossed-swords' }),
  zjm_img_bwc_png: building({ width: 150, floors: 1, roof: '#a8402c', wall: '#e6d2a4', sign: 'broadsword' }, 240, 200),
  zjm_img_tjp_png: building({ width: 140, floors: 1, roof: '#5b5f68', wall: '#d8b88a', sign: 'anvil' }, 220, 190),
  zjm_img_hddt_png: building({ width: 160, floors: 2, roof: '#a8402c', wall: '#f0dfb6', sign: 'hourglass' }),
  zjm_img_xus_png: building({ width: 150, floors: 1, roof: '#c9862e', wall: '#f2e0b4', sign: 'coins-pile' }, 230, 190),
  zjm_img_jxg_png: building({ width: 170, floors: 3, roof: '#4f7a4a', wall: '#f4e6c4', sign: 'amphora' }, 250, 290),
  zjm_img_czmb_png: building(
    { width: 150, floors: 2, roof: '#6a4a8a', wall: '#ead9b8', sign: 'locked-chest' },
    230,
    230,
  ),
  zjm_img_gqg_png: building({ width: 150, floors: 3, roof: '#c99a2e', wall: '#f4e6c4', sign: 'cauldron' }, 230, 270),
  ...Object.fromEntries(Object.entries(PLATES).map(([name, text]) => [name, plateWords(text)])),
  zjm_img_mingpai_png: {
    size: [160, 46],
    edge: [30, 14, 30, 14],
    draw(c, w, h) {
      shaded(c, 6, 3, () => {
        round(c, 4, 3, w - 8, h - 10, 12);
        c.fillStyle = '#3d1a10';
        c.fill();
      });
      round(c, 7, 6, w - 14, h - 16, 9);
      c.fillStyle = fade(c, 0, 0, 0, h, [0, '#a8402c'], [1, '#6a1d12']);
      c.fill();
      c.strokeStyle = style.bronzeLight;
      c.lineWidth = 2;
      c.stroke();
    },
  },
  zjmtx_mc_yun_001_png: cloud,
  zjmtx_mc_yun_002_png: { ...cloud, size: [520, 140] },
  zjmtx_mc_yun_003_png: { ...cloud, size: [430, 110] },
  v1_img_zhenrong1_png: feature('chess-knight', 'purple'),
  v1_img_haoyou_png: feature('shaking-hands', 'green'),
  v1_img_paihangbang_png: feature('trophy', 'yellow'),
  v1_img_renwu_png: feature('scroll-unfurled', 'red'),
  v1_img_tuteng_png: feature('totem-head', 'blue'),
  v1_img_zhanbaoting_png: feature('scroll-quill', 'purple'),
  v1_img_gonggao_png: feature('hunting-horn', 'red'),
  v1_img_fenguo_png: feature('flying-flag', 'green'),
  v1_img_jianghunlu_png: feature('spell-book', 'blue'),
  v1_img_wujiangjinxiu_png: feature('upgrade', 'yellow'),
  v1_img_junxian_png: feature('medal', 'red'),
};
