import { type Context, fade, glow, hills, icon, lettering, pine, random, round, shaded } from './brush';
import { roundSign } from './frames';
import type { Painter, Painters } from './painters';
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
  const dark = (color: string, share: number) =>
    `#${[1, 3, 5]
      .map(at =>
        Math.round(Number.parseInt(color.slice(at, at + 2), 16) * share)
          .toString(16)
          .padStart(2, '0'),
      )
      .join('')}`;
  c.save();
  c.translate(x, y);
  c.lineJoin = 'round';
  c.strokeStyle = INK;
  c.fillStyle = 'rgba(30,22,12,.3)';
  c.beginPath();
  c.ellipse(0, -4, width * 0.66, width * 0.14, 0, 0, 7);
  c.fill();
  for (const [step, shade] of [
    [0, '#cbbd9c'],
    [1, '#e2d6b8'],
  ] as const) {
    c.fillStyle = shade;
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
    c.fillStyle = fade(c, 0, base - h, 0, base, [0, wall], [1, dark(wall, 0.72)]);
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
      c.fillStyle = '#3a2014';
      c.fillRect(-w * 0.09, base - h * 0.8, w * 0.18, h * 0.8);
      c.fillStyle = 'rgba(255,214,120,.85)';
      for (const side of [-1, 1]) c.fillRect(side * w * 0.25 - 9, base - h * 0.66, 18, h * 0.36);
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
    c.fillStyle = fade(c, 0, base - rise, 0, base + 6, [0, roof], [1, dark(roof, 0.55)]);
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
  if (sign) icon(c, sign, -20, base - 40, 40, { fill: '#ffe2a0', stroke: INK, width: 40 });
  c.restore();
}

const building = (rules: Hall, w = 240, h = 240, around?: (c: Context, w: number, h: number) => void): Painter => ({
  size: [w, h],
  draw(c) {
    around?.(c, w, h);
    hall(c, w / 2, h - 8, rules);
  },
});

/** The ground of the city: hills behind, a wall around, roads between the halls, a river with bridges. */
const ground: Painter = {
  size: [960, 1600],
  draw(c, w, h) {
    c.fillStyle = fade(
      c,
      0,
      0,
      0,
      h,
      [0, '#f2dfb4'],
      [0.16, '#dfc893'],
      [0.24, '#a9b878'],
      [0.7, '#8ba35e'],
      [1, '#6c8a4a'],
    );
    c.fillRect(0, 0, w, h);
    c.fillStyle = '#d5452c';
    c.beginPath();
    c.arc(700, 120, 46, 0, 7);
    c.fill();
    hills(c, w, 460, 130, 5, 31, [126, 118, 96]);
    const next = random(17);
    for (let i = 0; i < 900; i++) {
      const y = 380 + next() * (h - 380);
      c.fillStyle = next() > 0.5 ? 'rgba(255,255,210,.12)' : 'rgba(40,70,20,.13)';
      c.beginPath();
      c.ellipse(next() * w, y, 5 + next() * 22, 2 + next() * 6, 0, 0, 7);
      c.fill();
    }
    river();
    const roads: [number, [number, number][]][] = [
      [
        92,
        [
          [480, 1600],
          [480, 1250],
          [470, 980],
          [480, 620],
        ],
      ],
      [
        54,
        [
          [480, 720],
          [250, 650],
        ],
      ],
      [
        54,
        [
          [480, 730],
          [720, 640],
        ],
      ],
      [
        54,
        [
          [475, 970],
          [210, 930],
        ],
      ],
      [
        54,
        [
          [475, 980],
          [760, 920],
        ],
      ],
      [
        54,
        [
          [480, 1240],
          [220, 1180],
        ],
      ],
      [
        54,
        [
          [480, 1250],
          [750, 1180],
        ],
      ],
    ];
    // All edges first, so that where roads meet there is no line between them.
    for (const [extra, color] of [
      [12, '#8f7a4e'],
      [0, '#dcc694'],
      [-26, 'rgba(255,244,210,.35)'],
    ] as const) {
      for (const [width, points] of roads) {
        c.beginPath();
        c.moveTo(...points[0]!);
        for (let i = 1; i < points.length; i++) {
          const [x0, y0] = points[i - 1]!;
          const [x1, y1] = points[i]!;
          c.quadraticCurveTo((x0 + x1) / 2, (y0 + y1) / 2 + 14, x1, y1);
        }
        c.lineWidth = width + extra;
        c.lineCap = 'round';
        c.strokeStyle = color;
        c.stroke();
      }
    }
    bridge(480, 800);
    wall(1430);
    for (let i = 0; i < 46; i++) {
      const x = next() * w;
      const y = 430 + next() * 1150;
      if (Math.abs(x - 480) < 90 || (y > 560 && y < 1260 && x > 110 && x < 850 && next() > 0.12)) continue;
      if (next() > 0.55) pine(c, x, y, 46 + next() * 40, `rgba(${38 + next() * 20},${64 + next() * 24},34,.92)`);
      else blossom(x, y, 24 + next() * 16);
    }
    const houses: [number, number, number][] = [
      [90, 520, 70],
      [880, 540, 76],
      [360, 560, 60],
      [610, 560, 60],
      [60, 1050, 66],
      [900, 1070, 70],
      [350, 1080, 58],
      [625, 1090, 58],
      [90, 1300, 66],
      [870, 1310, 66],
      [330, 1345, 64],
      [630, 1345, 64],
    ];
    for (const [x, y, width] of houses) {
      hall(c, x, y, { width, floors: 1, roof: '#6a7078', wall: '#e8d8b4' });
    }
    c.fillStyle = fade(c, 0, 1480, 0, h, [0, 'rgba(30,20,10,0)'], [1, 'rgba(30,20,10,.55)']);
    c.fillRect(0, 1480, w, h - 1480);

    function river(): void {
      for (const [width, color] of [
        [84, '#6c7a52'],
        [72, '#5d9fb0'],
        [44, '#7cbccb'],
      ] as const) {
        c.beginPath();
        c.moveTo(-40, 780);
        c.bezierCurveTo(200, 740, 260, 830, 480, 800);
        c.bezierCurveTo(700, 770, 760, 700, 1000, 760);
        c.lineWidth = width;
        c.strokeStyle = color;
        c.stroke();
      }
      c.strokeStyle = 'rgba(255,255,255,.4)';
      c.lineWidth = 2;
      for (let i = 0; i < 26; i++) {
        const x = next() * w;
        c.beginPath();
        c.moveTo(x, 780 + Math.sin(x / 110) * 18 + (next() - 0.5) * 30);
        c.lineTo(x + 20 + next() * 20, 780 + Math.sin(x / 110) * 18 + (next() - 0.5) * 30);
        c.stroke();
      }
    }

    function bridge(x: number, y: number): void {
      c.fillStyle = fade(c, x - 60, 0, x + 60, 0, [0, '#8a5a34'], [0.5, '#c99260'], [1, '#8a5a34']);
      c.strokeStyle = INK;
      c.lineWidth = 3;
      c.fillRect(x - 58, y - 62, 116, 124);
      c.lineWidth = 2;
      for (let i = -56; i < 62; i += 12) {
        c.beginPath();
        c.moveTo(x - 58, y + i);
        c.lineTo(x + 58, y + i);
        c.strokeStyle = 'rgba(42,26,18,.4)';
        c.stroke();
      }
      for (const side of [-1, 1]) {
        c.fillStyle = '#a8402c';
        c.strokeStyle = INK;
        c.fillRect(x + side * 62 - 5, y - 70, 10, 140);
        c.strokeRect(x + side * 62 - 5, y - 70, 10, 140);
        for (const end of [-70, 0, 70]) {
          c.beginPath();
          c.arc(x + side * 62, y + end, 8, 0, 7);
          c.fillStyle = style.bronzeLight;
          c.fill();
          c.stroke();
        }
      }
    }

    function wall(y: number): void {
      c.lineWidth = 3;
      c.strokeStyle = INK;
      for (const [x, width] of [
        [-10, 400],
        [570, 400],
      ] as const) {
        c.fillStyle = fade(c, 0, y - 70, 0, y, [0, '#c9bb9b'], [1, '#8d7f62']);
        c.fillRect(x, y - 62, width, 66);
        c.strokeRect(x, y - 62, width, 66);
        for (let i = 0; i < width; i += 34) {
          c.fillRect(x + i, y - 80, 20, 20);
          c.strokeRect(x + i, y - 80, 20, 20);
        }
        c.strokeStyle = 'rgba(60,44,28,.3)';
        for (let row = 0; row < 4; row++) {
          c.beginPath();
          c.moveTo(x, y - 48 + row * 14);
          c.lineTo(x + width, y - 48 + row * 14);
          c.stroke();
        }
        c.strokeStyle = INK;
      }
      hall(c, 480, y + 4, { width: 200, floors: 2, roof: '#3f6f78', wall: '#d8c49a' });
    }

    function blossom(x: number, y: number, size: number): void {
      c.strokeStyle = '#4a3220';
      c.lineWidth = size * 0.16;
      c.beginPath();
      c.moveTo(x, y);
      c.lineTo(x, y - size);
      c.stroke();
      for (let i = 0; i < 7; i++) {
        c.fillStyle = i % 2 ? '#f2a9b8' : '#fbd3dc';
        c.beginPath();
        c.arc(x + (next() - 0.5) * size * 1.3, y - size * (1 + next() * 0.7), size * 0.4, 0, 7);
        c.fill();
      }
    }
  },
};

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
  zjm_img_jxg_png: building({ width: 170, floors: 3, roof: '#4f7a4a', wall: '#f4e6c4', sign: 'beer-stein' }, 250, 290),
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
