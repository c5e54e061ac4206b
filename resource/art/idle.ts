import { type Context, canvas, icon, lettering, linear, radial, random, roundRect, shade, TURN } from './brush';
import { house, INK } from './buildings';
import { banner, LANDS, type Land, meadow, pagoda, path, road, roadway, rock, strew, tent, tree } from './landscape';
import type { Painter, Painters } from './painters';
import { CHAPTER_MAP, CHAPTER_PLACES, ROAD_END, ROAD_START } from './places/idle';
import { inTiles } from './tiles';

// ---- foreground and weather ------------------------------------------------------------------------------------------

/** Paints branches that lean into the picture from its edge. The picture repeats vertically. */
const foreground = (land: Land, seed: number): Painter => ({
  // A repeated picture needs its own texture. This one is too large for a shared sheet.
  size: [128, 1280],
  draw(c, w, h) {
    const next = random(seed);
    const bush = (x: number, y: number, r: number, leaf: string) => {
      for (const over of [-h, 0, h]) {
        c.fillStyle = radial(c, x, y + over, r, [0, leaf], [0.72, `${leaf}e6`], [1, `${leaf}00`]);
        c.fillRect(x - r, y + over - r, r * 2, r * 2);
      }
    };
    for (const [count, least] of [
      [7, 0.34],
      [9, 0.52],
    ] as const) {
      for (let i = 0; i < count; i++) {
        const y = ((i + next() * 0.8) / count) * h;
        const r = 34 + next() * 34;
        for (let k = 0; k < 5; k++)
          bush(
            -12 + next() * 26,
            y + (next() - 0.5) * r * 1.6,
            r * (0.5 + next() * 0.5),
            shade(land.leaf, least + k * 0.07),
          );
      }
    }
    // Fades out towards the road, as if it were out of focus.
    c.globalCompositeOperation = 'destination-in';
    c.fillStyle = linear(c, 0, 0, 96, 0, [0, 'rgba(0,0,0,.96)'], [0.5, 'rgba(0,0,0,.9)'], [1, 'rgba(0,0,0,0)']);
    c.fillRect(0, 0, w, h);
    c.globalCompositeOperation = 'source-over';
  },
});

type Speck = (c: Context, size: number, index: number) => void;

const petal =
  (...colours: string[]): Speck =>
  (c, size, index) => {
    c.beginPath();
    c.ellipse(0, 0, size, size * 0.5, 0, 0, TURN);
    c.fillStyle = colours[index % colours.length]!;
    c.fill();
  };
const spark =
  (colour: string): Speck =>
  (c, size) => {
    c.fillStyle = radial(c, 0, 0, size * 2.4, [0, '#fffbe0'], [0.3, colour], [1, `${colour}00`]);
    c.fillRect(-size * 3, -size * 3, size * 6, size * 6);
  };

/** Paints particles on a tile that is repeated over the whole stage. */
const particles = (speck: Speck, count: number, seed: number): Painter => ({
  size: [380, 640],
  draw(c, w, h) {
    const next = random(seed);
    for (let i = 0; i < count; i++) {
      const [x, y, size, turn] = [20 + next() * (w - 40), 20 + next() * (h - 40), 2.5 + next() * 4.5, next() * 6];
      c.save();
      c.globalAlpha = 0.45 + next() * 0.45;
      c.translate(x, y);
      c.rotate(turn);
      speck(c, size, i);
      c.restore();
    }
  },
});

// ---- wide stages -----------------------------------------------------------------------------------------------------

/** Paints the road of the idle battlefield between woods, for the width of a desktop's window. */
const wideRoad = (name: string, land: Land, seed: number): Painters =>
  inTiles(name, {
    width: 2276,
    height: 1778,
    draw(c, w, h) {
      meadow(c, w, h, land, seed, true);
      c.save();
      c.translate(w / 2 - 360, 0);
      roadway(c, 720, h, land, seed);
      c.restore();
      const beside = w / 2 - 380;
      strew(210, random(seed + 5), beside * 2, h, true, (x, y) => {
        const at = x < beside ? x : x + w - beside * 2;
        if (Math.round(x) % 9) tree(c, at, y, 74 + (x % 44), land);
        else rock(c, at, y, 40, land);
      });
    },
  });

// ---- stages ----------------------------------------------------------------------------------------------------------

/** Paints a small fort, with the colours of its wall, its roof and its flag. */
const fort = (wall: string, roof: string, flag: string): Painter => ({
  size: [76, 76],
  draw(c, w, h) {
    c.lineJoin = 'round';
    c.fillStyle = 'rgba(20,12,8,.4)';
    c.beginPath();
    c.ellipse(w / 2, h - 9, w * 0.46, 8, 0, 0, TURN);
    c.fill();
    c.strokeStyle = INK;
    c.lineWidth = 3;
    const solid = (fill: string | ReturnType<typeof linear>, draw: () => void) => {
      c.beginPath();
      draw();
      c.closePath();
      c.fillStyle = fill;
      c.fill();
      c.stroke();
    };
    solid('#7a5232', () => c.rect(w / 2 - 1.5, 4, 3, 24));
    solid(flag, () => {
      c.moveTo(w / 2 + 1, 4);
      c.lineTo(w / 2 + 22, 10);
      c.lineTo(w / 2 + 1, 17);
    });
    solid(linear(c, 0, 34, 0, 68, [0, shade(wall, 1.2)], [1, shade(wall, 0.75)]), () => {
      c.moveTo(10, h - 10);
      c.lineTo(14, 40);
      for (let i = 0; i < 5; i++) {
        const x = 14 + i * 10.4;
        c.lineTo(x, 34);
        c.lineTo(x + 6, 34);
        c.lineTo(x + 6, 40);
        if (i < 4) c.lineTo(x + 10.4, 40);
      }
      c.lineTo(w - 10, h - 10);
    });
    solid(linear(c, 0, 18, 0, 36, [0, shade(roof, 1.25)], [1, shade(roof, 0.8)]), () => {
      c.moveTo(18, 35);
      c.quadraticCurveTo(28, 33, 31, 22);
      c.lineTo(45, 22);
      c.quadraticCurveTo(48, 33, 58, 35);
    });
    solid('#3a2014', () => {
      c.moveTo(30, h - 10);
      c.lineTo(30, 56);
      c.arc(38, 56, 8, Math.PI, 0);
      c.lineTo(46, h - 10);
    });
  },
});

// ---- chapters --------------------------------------------------------------------------------------------------------

/** An object on a map, and the vertical position of its foot. */
type Prop = [foot: number, draw: (c: Context) => void];

const trees = (land: Land, ...spots: [number, number, number][]): Prop[] =>
  spots.map(([x, y, size]) => [y, c => tree(c, x, y, size, land)]);
const tents = (cloth: string, ...spots: [number, number, number][]): Prop[] =>
  spots.map(([x, y, size]) => [y, c => tent(c, x, y, size, cloth)]);
const rocks = (land: Land, ...spots: [number, number, number][]): Prop[] =>
  spots.map(([x, y, size]) => [y, c => rock(c, x, y, size, land)]);
const flag = (x: number, y: number, cloth: string, word: string, size = 74): Prop => [
  y,
  c => banner(c, x, y, size, cloth, word),
];
const homes = (colour: string, ...spots: [number, number, number][]): Prop[] =>
  spots.map(([x, y, size]) => [
    y,
    c => {
      c.save();
      c.translate(x, y);
      c.scale(size / 100, size / 100);
      house(c, 50, colour);
      c.restore();
    },
  ]);
const tower = (x: number, y: number, size: number, colour = '#6d2a1c'): Prop => [y, c => pagoda(c, x, y, size, colour)];
const wall = (word: string): Prop => [
  172,
  c => {
    const [x, y] = [130, 172];
    c.strokeStyle = INK;
    c.lineWidth = 3;
    c.fillStyle = linear(c, 0, y - 74, 0, y, [0, '#cdbb98'], [1, '#8d7a5c']);
    c.beginPath();
    c.rect(x - 96, y - 62, 192, 62);
    c.fill();
    c.stroke();
    for (let i = 0; i < 8; i++) {
      c.beginPath();
      c.rect(x - 96 + i * 25.4, y - 74, 15, 13);
      c.fill();
      c.stroke();
    }
    c.fillStyle = '#3a2014';
    c.beginPath();
    c.arc(x, y - 24, 20, Math.PI, 0);
    c.lineTo(x + 20, y);
    c.lineTo(x - 20, y);
    c.fill();
    c.stroke();
    lettering(c, word, x, y - 56, 19, '#ffe6a8');
  },
];
const fires = (...spots: [number, number, number][]): Prop[] =>
  spots.map(([x, y, r]) => [
    y,
    c => {
      c.fillStyle = radial(c, x, y, r * 1.7, [0, 'rgba(255,190,80,.75)'], [1, 'rgba(255,90,20,0)']);
      c.fillRect(x - r * 2, y - r * 2, r * 4, r * 4);
      icon(c, 'flame', x - r * 0.7, y - r * 1.2, r * 1.4, { fill: '#ffb648', stroke: '#a8301a', width: 34 });
    },
  ]);
const water: Prop = [
  0,
  c => {
    c.fillStyle = linear(c, 0, 90, 0, 190, [0, '#8fc0cc'], [1, '#4d8798']);
    c.beginPath();
    c.ellipse(130, 138, 118, 50, 0, 0, TURN);
    c.fill();
    c.strokeStyle = 'rgba(255,255,255,.5)';
    c.lineWidth = 2;
    for (let i = 0; i < 7; i++) {
      c.beginPath();
      c.moveTo(50 + i * 24, 118 + (i % 3) * 18);
      c.quadraticCurveTo(58 + i * 24, 113 + (i % 3) * 18, 68 + i * 24, 118 + (i % 3) * 18);
      c.stroke();
    }
  },
];
const ship = (x: number, y: number, size: number): Prop => [
  y,
  c => icon(c, 'caravel', x - size / 2, y - size * 0.8, size, { fill: '#8a4a2c', stroke: '#2a1a12', width: 26 }),
];
const mound = (c: Context, land: Land): void => {
  c.fillStyle = radial(c, 130, 0, 128, [0, shade(land.grass, 1.12)], [0.8, land.grass], [1, `${land.grass}00`]);
  c.save();
  c.translate(0, 146);
  c.scale(1, 0.42);
  c.fillRect(0, -130, 260, 260);
  c.restore();
};

const { spring, autumn, snow, dusk, desert } = LANDS;
const blossom: Land = { ...spring, leaf: '#ef9fb4' };

/** Land and objects of each chapter. */
const CHAPTERS: [land: Land, ...props: Prop[]][] = [
  [desert, ...tents('#d9a52e', [70, 130, 46], [190, 126, 46], [130, 170, 56]), flag(196, 186, '#d9a52e', '黄')],
  [
    blossom,
    ...trees(blossom, [72, 128, 76], [186, 122, 80], [50, 176, 72], [208, 172, 70]),
    ...homes('#7a5232', [130, 172, 78]),
  ],
  [autumn, wall('虎牢关'), flag(36, 186, '#8c2a1e', '吕'), flag(206, 186, '#2f6a4a', '关', 64)],
  [
    autumn,
    ...tents('#8c2a1e', [60, 136, 42]),
    ...tents('#2f5a8a', [200, 136, 42]),
    flag(92, 180, '#8c2a1e', '袁'),
    flag(158, 180, '#2f5a8a', '曹'),
  ],
  [
    dusk,
    ...tents('#b8a070', [64, 132, 44], [190, 132, 44], [126, 176, 52]),
    ...fires([66, 117, 24], [188, 117, 26], [128, 155, 30]),
  ],
  [snow, ...trees(snow, [48, 134, 88], [216, 134, 84], [36, 180, 70]), ...homes('#a88a52', [136, 174, 84])],
  [
    spring,
    water,
    ...rocks(spring, [40, 176, 44], [218, 178, 46]),
    ...homes('#7a5232', [130, 122, 54]),
    flag(196, 120, '#2f6a4a', '张'),
  ],
  [dusk, water, ship(74, 138, 72), ship(176, 132, 74), ship(124, 172, 80), ...fires([78, 109, 22], [178, 105, 26])],
  [spring, ...rocks(spring, [54, 132, 74], [206, 130, 84], [128, 120, 96]), wall('成都')],
  [spring, tower(130, 176, 84), ...trees(spring, [44, 176, 66], [216, 176, 66]), flag(178, 186, '#2f6a4a', '汉')],
  [
    autumn,
    ...trees(autumn, [50, 130, 84], [132, 122, 92], [212, 132, 82], [92, 178, 76]),
    ...fires([60, 97, 26], [180, 121, 30], [120, 151, 26]),
  ],
  [
    snow,
    ...rocks(snow, [56, 134, 84], [204, 134, 92]),
    ...tents('#2f6a4a', [130, 176, 54]),
    flag(186, 184, '#2f6a4a', '诸'),
  ],
];

const chapter = ([land, ...props]: (typeof CHAPTERS)[number]): Painter => ({
  size: [260, 200],
  draw(c) {
    mound(c, land);
    for (const [, draw] of [...props].sort(([one], [other]) => one - other)) draw(c);
  },
});

/** The map of chapters, with one road through the whole campaign. */
const map: Painter = {
  size: [CHAPTER_MAP.width, CHAPTER_MAP.height],
  draw(c, w, h) {
    const seasons = [spring, autumn, dusk, snow, spring];
    const part = h / seasons.length;
    // The seasons blend into each other along the road.
    for (const [index, land] of seasons.entries()) {
      const soft = index ? 260 : 0;
      const stretch = canvas(w, part + soft, (own, width, height) => {
        meadow(own, width, height, land, 70 + index);
        if (!soft) return;
        own.globalCompositeOperation = 'destination-in';
        own.fillStyle = linear(own, 0, height - soft, 0, height, [0, '#000'], [1, 'rgba(0,0,0,0)']);
        own.fillRect(0, 0, width, height);
      });
      c.drawImage(stretch, 0, h - (index + 1) * part);
    }
    const stops = CHAPTER_PLACES.map(([x, y]): [number, number] => [x, y - 6]);
    path(c, [[ROAD_START[0], h + 40], ...stops, [ROAD_END[0], -40]], 64, LANDS.desert);
    const next = random(5);
    const props: Prop[] = [];
    const landAt = (y: number) => seasons[Math.min(seasons.length - 1, Math.floor((h - y) / part))]!;
    for (let i = 0; i < 190; i++) {
      const [x, y] = [next() * w, next() * h];
      const free = CHAPTER_PLACES.every(([px, py]) => Math.abs(px - x) > 170 || y < py - 230 || y > py + 70);
      const besideRoad = distanceToRoad(x, y) > 80;
      if (!free || !besideRoad) continue;
      const land = landAt(y);
      props.push([y, next() > 0.25 ? c => tree(c, x, y, 54 + next() * 36, land) : c => rock(c, x, y, 38, land)]);
    }
    for (const [, draw] of props.sort(([one], [other]) => one - other)) draw(c);
  },
};

/** Returns the horizontal distance of a point from the middle of the road. */
function distanceToRoad(x: number, y: number): number {
  const stops = [ROAD_START, ...CHAPTER_PLACES, ROAD_END];
  const index = stops.findIndex(([, at]) => at < y);
  const [from, to] = [stops[Math.max(0, index - 1)]!, stops[Math.max(0, index)]!];
  const share = Math.min(1, Math.max(0, (from[1] - y) / (from[1] - to[1] || 1)));
  // The road curves from one place to the next.
  const swing = share * share * (3 - 2 * share);
  return Math.abs(x - (from[0] + (to[0] - from[0]) * swing));
}

/** A strip of dark silk behind headings on the idle battlefield. */
const silk: Painter = {
  size: [360, 56],
  draw(c, w, h) {
    c.fillStyle = linear(
      c,
      0,
      0,
      w,
      0,
      [0, 'rgba(30,17,10,0)'],
      [0.16, 'rgba(30,17,10,.78)'],
      [0.84, 'rgba(30,17,10,.78)'],
      [1, 'rgba(30,17,10,0)'],
    );
    c.fillRect(0, 4, w, h - 8);
    c.fillStyle = linear(
      c,
      0,
      0,
      w,
      0,
      [0, 'rgba(240,196,110,0)'],
      [0.5, 'rgba(240,196,110,.9)'],
      [1, 'rgba(240,196,110,0)'],
    );
    c.fillRect(0, 4, w, 2);
    c.fillRect(0, h - 6, w, 2);
  },
};

/** A small plate for the text below a fort. */
const plate: Painter = {
  size: [112, 28],
  draw(c, w, h) {
    roundRect(c, 0, 0, w, h, 9);
    c.fillStyle = 'rgba(30,17,10,.82)';
    c.fill();
    c.lineWidth = 1.5;
    c.strokeStyle = 'rgba(240,196,110,.7)';
    c.stroke();
  },
};

/** Paints the line that connects a chapter's stages. */
const stageLine = (light: string, dark: string): Painter => ({
  size: [100, 12],
  edge: 5,
  draw(c, w, h) {
    roundRect(c, 0, 0, w, h, 6);
    c.fillStyle = 'rgba(36,20,12,.75)';
    c.fill();
    roundRect(c, 2, 2, w - 4, h - 4, 4);
    c.fillStyle = linear(c, 0, 2, 0, h - 2, [0, light], [1, dark]);
    c.fill();
  },
});

export const idlePictures: Painters = {
  gj_bg_kxhcj03_jpg: road(LANDS.desert, 24),
  gj_bg_kxhcj05_jpg: road(LANDS.dusk, 25),
  gj_near_spring_png: foreground(spring, 31),
  gj_near_autumn_png: foreground(autumn, 32),
  gj_near_desert_png: foreground(desert, 33),
  gj_near_snow_png: foreground({ ...snow, leaf: '#c9d6dc' }, 34),
  gj_near_dusk_png: foreground({ ...dusk, leaf: '#2f4638' }, 35),
  gj_air_spring_png: particles(petal('#f9c3d0', '#fff0f2', '#f3a0b6'), 14, 41),
  gj_air_autumn_png: particles(petal('#d9722e', '#efb04a', '#b8482a'), 13, 42),
  gj_air_desert_png: particles(petal('#f4e0b0', '#e2c48a'), 16, 43),
  gj_air_snow_png: particles(petal('#ffffff'), 34, 44),
  gj_air_dusk_png: particles(spark('#ffc84a'), 13, 45),
  // The current stage, one that is out of reach, and one that is taken.
  gj_img_chengcct_png: fort('#d8a878', '#b8321e', '#e0452e'),
  'gj_img_chengcct(1)_png': fort('#a89c8c', '#6d6258', '#8a7f74'),
  'gj_img_chengcct(2)_png': fort('#cfc09a', '#3f7a52', '#3f9a5c'),
  gj_img_xian_png: stageLine('#ffe39a', '#d9902e'),
  gj_img_xiandi_png: stageLine('#7a6248', '#5a4632'),
  gj_img_sichou_png: silk,
  com_img_hd_png: plate,
  gj_fonts_xinzj_png: {
    size: [420, 96],
    draw: (c, w, h) => lettering(c, '踏入新章', w / 2, h / 2, 74, '#ffe9a8'),
  },
  gj_img_guang_png: {
    size: [150, 150],
    draw(c, w) {
      c.fillStyle = radial(
        c,
        w / 2,
        w / 2,
        w / 2,
        [0, '#fffbe0'],
        [0.4, 'rgba(255,214,110,.8)'],
        [1, 'rgba(255,190,70,0)'],
      );
      c.fillRect(0, 0, w, w);
    },
  },
  gj_bg_ditu_jpg: map,
  ...wideRoad('90001', spring, 61),
  ...wideRoad('90002', autumn, 62),
  ...wideRoad('90003', snow, 63),
  ...Object.fromEntries(CHAPTERS.map((row, index) => [`gj_img_zj${index + 1}_png`, chapter(row)])),
};
