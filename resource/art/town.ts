import { type Context, canvas, hills, linear, radial, random, TURN } from './brush';
import { hall, house, INK, lantern, roof } from './buildings';
import { gatehouse, masonry } from './cityGround';
import { drawAt, flag, highRes, prop, SIDES } from './cityHalls';
import { farmer, guard, lady, person, scholar } from './effects/ambience';
import { drawFarToNear, LANDS, meadow, path, type StandingObject, tent, tree } from './landscape';
import type { Painters } from './painters';
import { TOWN } from './places/spots';

/** The town in stages. Each shows everything that was built before, and a scaffold for the next building. */
const { width: W, height: H, sites } = TOWN;
const HORIZON = 138;
const LAND = LANDS.spring;
/** The first stage has no finished building, and the last one has all. */
const STAGES = sites.length + 1;

// ---- buildings in order, each around the middle of its base --------------------------------------------------------------

function farmhouses(c: Context): void {
  drawAt(c, -34, -16, c => house(c, 24, '#b98a4a', '#e2cfa2'));
  drawAt(c, 26, -4, c => house(c, 28, '#a87a3e', '#ead8ae'));
}

function granary(c: Context): void {
  for (const [row, y] of [-34, -20, -6].entries()) {
    c.fillStyle = row % 2 ? '#e2b84a' : '#cfa23a';
    c.beginPath();
    c.ellipse(36, y, 42, 8, 0, 0, TURN);
    c.fill();
  }
  for (const [x, y, r] of [
    [-46, -20, 17],
    [-18, -8, 20],
  ] as const) {
    c.fillStyle = linear(c, x - r, 0, x + r, 0, [0, '#f6e2ae'], [1, '#b08c50']);
    c.strokeStyle = INK;
    c.lineWidth = 1.8;
    c.fillRect(x - r, y - 30, r * 2, 30);
    c.strokeRect(x - r, y - 30, r * 2, 30);
    drawAt(c, x, y - 28, c => roof(c, 0, { eaves: r * 1.4, ridge: 2, rise: r * 1.2, color: '#b8863c', tails: false }));
  }
  prop(c, 'wheat', 42, 0, 26, '#ffe08a');
}

function market(c: Context): void {
  for (const [x, y, cloth] of [
    [-40, -34, '#4a8fb0'],
    [30, -38, '#5f9a5a'],
    [-30, -2, '#d2503a'],
    [38, -6, '#e0a03a'],
  ] as const) {
    c.strokeStyle = INK;
    c.lineWidth = 1.6;
    c.fillStyle = '#a8713a';
    c.fillRect(x - 24, y - 16, 48, 14);
    c.strokeRect(x - 24, y - 16, 48, 14);
    for (let goods = -18; goods <= 18; goods += 9) {
      c.fillStyle = ['#f6c14a', '#d8503c', '#8fc46a'][(goods / 9 + 3) % 3]!;
      c.beginPath();
      c.arc(x + goods, y - 18, 4, 0, TURN);
      c.fill();
    }
    const strips = 6;
    for (let strip = 0; strip < strips; strip++) {
      const [from, to] = [strip / strips - 0.5, (strip + 1) / strips - 0.5];
      c.fillStyle = strip % 2 ? '#fff3d6' : cloth;
      c.beginPath();
      c.moveTo(x + from * 44, y - 50);
      c.lineTo(x + to * 44, y - 50);
      c.lineTo(x + to * 64, y - 32);
      c.lineTo(x + from * 64, y - 32);
      c.fill();
    }
    c.beginPath();
    c.moveTo(x - 22, y - 50);
    c.lineTo(x + 22, y - 50);
    c.lineTo(x + 32, y - 32);
    c.lineTo(x - 32, y - 32);
    c.closePath();
    c.stroke();
    c.beginPath();
    for (const side of SIDES) {
      c.moveTo(x + side * 24, y - 32);
      c.lineTo(x + side * 24, y - 2);
    }
    c.stroke();
  }
}

const smithy = (c: Context): void => {
  hall(c, { half: 46, floors: 1, roof: '#6d6a72', wall: '#d8c19a', sign: 'anvil', base: 8 });
  for (const [x, r] of [
    [34, 9],
    [40, 12],
    [50, 15],
  ] as const) {
    c.fillStyle = 'rgba(240,240,240,.34)';
    c.beginPath();
    c.arc(x, -70 - r * 1.6, r, 0, TURN);
    c.fill();
  }
};

const academy = (c: Context): void => {
  hall(c, { half: 40, floors: 2, roof: '#3f8a72', sign: 'open-book', base: 8 });
};

const pagoda = (c: Context): void => {
  hall(c, { half: 30, floors: 5, roof: '#b4452f', taper: 0.86, base: 10 });
};

function inn(c: Context): void {
  hall(c, { half: 54, floors: 2, roof: '#c2662c', sign: 'teapot-leaves', base: 8 });
  for (const side of SIDES) lantern(c, side * 62, -52, 6);
}

function barracks(c: Context): void {
  hall(c, { half: 56, floors: 1, roof: '#4a6f8c', sign: 'crossed-swords', base: 10 });
  for (const side of SIDES) flag(c, side * 78 - 8, 0, 92, '#b8321f', '汉');
}

function wall(c: Context): void {
  masonry(c, -W / 2 - 4, W / 2 + 4, 6, 36);
  for (const side of SIDES)
    for (const aside of [150, 262]) {
      masonry(c, side * aside - 18, side * aside + 18, 6, 46);
      drawAt(c, side * aside, -42, c => house(c, 17, '#3f7f8a', '#ecd9ae'));
    }
  drawAt(c, 0, 6, c => gatehouse(c, '新城'), 0.5);
}

const BUILDINGS = [farmhouses, granary, market, smithy, academy, pagoda, inn, barracks, wall];

/** Draws the middle of the town: a camp that becomes a palace. */
function centre(c: Context, stage: number): void {
  if (stage < 3) {
    tent(c, -34, -8, 44, '#8c7a4a');
    tent(c, 36, -6, 48, '#b8863c');
    tent(c, 0, 0, 64, '#b8402c');
    return;
  }
  const floors = stage < 6 ? 1 : stage < 9 ? 2 : 3;
  hall(c, { half: 34 + stage * 1.8, floors, roof: stage < 9 ? '#b4452f' : '#e0a02c', base: 8 + stage });
}

// ---- the land ----------------------------------------------------------------------------------------------------------

function land(c: Context, stage: number): void {
  c.fillStyle = linear(c, 0, 0, 0, HORIZON + 20, [0, '#7cc0d8'], [0.7, '#cfeadb'], [1, '#fff4d6']);
  c.fillRect(0, 0, W, H);
  c.fillStyle = radial(c, 520, 46, 150, [0, '#fffbe0'], [0.16, 'rgba(255,246,206,.9)'], [1, 'rgba(255,246,206,0)']);
  c.fillRect(0, 0, W, H);
  hills(c, W, HORIZON + 60, 66, 4, 23, [96, 148, 138]);
  c.drawImage(
    canvas(W, H - HORIZON, ground => meadow(ground, W, H - HORIZON, LAND, 8)),
    0,
    HORIZON,
  );
  c.fillStyle = linear(c, 0, HORIZON - 2, 0, HORIZON + 34, [0, 'rgba(224,238,214,.9)'], [1, 'rgba(224,238,214,0)']);
  c.fillRect(0, HORIZON - 2, W, 36);
  // The roads get better as the town grows.
  const road = { ...LAND, earth: stage === STAGES ? '#d8cfbc' : LAND.earth };
  const roads: [number, number][][] = [
    [
      [326, H + 20],
      [326, 214],
    ],
    [
      [120, 246],
      [326, 262],
      [540, 246],
    ],
    [
      [60, 326],
      [326, 336],
      [600, 326],
    ],
  ];
  for (const [index, points] of roads.entries())
    if (stage > index * 2) path(c, points, index ? 12 : 18 + stage * 1.6, road);
}

const TREES = [
  [18, 186, 46],
  [60, 176, 38],
  [250, 168, 30],
  [410, 166, 30],
  [596, 178, 42],
  [636, 190, 48],
  [326, 162, 26],
  [16, 250, 50],
  [642, 246, 48],
  [130, 172, 32],
  [540, 170, 34],
] as const;
/** Trees that stand where the town will be. */
const WILD = [
  [196, 236, 52],
  [470, 232, 50],
  [110, 300, 60],
  [560, 300, 62],
  [226, 314, 52],
  [446, 318, 58],
  [80, 372, 66],
  [160, 384, 58],
  [530, 376, 68],
  [610, 388, 60],
] as const;

/** Draws bamboo poles and boards on cleared ground, with building materials. */
function scaffold(c: Context, w: number, h: number): void {
  const reach = Math.min(w, 200) * 0.56;
  c.fillStyle = radial(c, 0, 0, reach, [0, '#d9bf8af0'], [0.7, '#d9bf8ac0'], [1, '#d9bf8a00']);
  c.save();
  c.scale(1, 0.2);
  c.fillRect(-w, -w, w * 2, w * 2);
  c.restore();
  const [half, top] = [w * 0.45, -h - 6];
  const bays = Math.max(3, Math.round(half / 22));
  const pole = (x0: number, y0: number, x1: number, y1: number) => {
    for (const [width, color] of [
      [4.6, INK],
      [2.6, '#d9b25a'],
    ] as const) {
      c.lineWidth = width;
      c.strokeStyle = color;
      c.beginPath();
      c.moveTo(x0, y0);
      c.lineTo(x1, y1);
      c.stroke();
    }
  };
  c.lineCap = 'round';
  for (let bay = 0; bay <= bays; bay++) {
    const x = -half + (2 * half * bay) / bays;
    pole(x, -3, x, top - (bay % 2) * 8);
  }
  for (let y = -22; y > top; y -= 24) pole(-half - 5, y, half + 5, y);
  prop(c, 'stone-pile', -half * 0.72, 4, 24, '#cfd3d4');
  prop(c, 'wood-pile', half * 0.72, 5, 26, '#c98a4a');
}

/** People in the town. Every building adds some. */
const FOLK = [
  [300, 262, farmer],
  [352, 300, guard],
  [306, 330, lady],
  [160, 262, farmer],
  [346, 352, scholar],
  [400, 344, farmer],
  [270, 352, lady],
  [500, 268, scholar],
  [316, 290, guard],
  [180, 340, lady],
] as const;

function stagePicture(c: Context, stage: number): void {
  const next = random(stage);
  land(c, stage);
  const things: StandingObject[] = [[214, () => drawAt(c, 326, 214, c => centre(c, stage))]];
  const put = (x: number, y: number, draw: (c: Context) => void) => things.push([y, () => drawAt(c, x, y, draw)]);
  for (const [x, y, size] of TREES) put(x, y, spot => tree(spot, 0, 0, size, LAND));
  for (const [x, y, size] of WILD)
    if (!sites.slice(0, stage).some(([at, foot, w]) => Math.abs(at - x) < w / 2 && Math.abs(foot - y) < 24))
      put(x, y, spot => tree(spot, 0, 0, size, LAND));
  for (const [index, [x, foot, w, h]] of sites.entries()) {
    if (index < stage - 1) put(x, foot - 4, BUILDINGS[index]!);
    else if (index === stage - 1) put(x, foot - 4, spot => scaffold(spot, w, h));
  }
  for (const [x, y, look] of FOLK.slice(0, stage))
    put(x, y, spot => person(spot, 0, 0, 25, look, { legL: next() - 0.5, legR: next() - 0.5 }));
  drawFarToNear(things);
}

export const townPictures: Painters = Object.fromEntries(
  Array.from({ length: STAGES }, (_, index) => [
    `town_${index + 1}_jpg`,
    highRes(W, H, c => stagePicture(c, index + 1)),
  ]),
);
