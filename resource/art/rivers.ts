import { RIVER, STRIP_COUNT, STRIP_HEIGHT } from '../../src/activity/games/boats/places';
import { boat, CREWS } from './boats';
import { type Context, icon, linear, radial, random, roundRect, shade, TURN } from './brush';
import { house } from './buildings';
import { drawAt, flag, SIDES } from './cityHalls';
import { LANDS, type Land, meadow, rock, strew, tree } from './landscape';
import type { Painter, Painters } from './painters';

/** The river of the dragon boat race. Its end continues at its beginning, so that it can repeat forever. */

const WIDTH = 670;
const RIVER_LENGTH = STRIP_HEIGHT * STRIP_COUNT;
const LAND: Land = { ...LANDS.spring, grass: '#93bb62', bloom: '#ff9ab0' };
const WILLOW: Land = { ...LAND, leaf: '#86b04a' };
const ANGLE_PER_PIXEL = (Math.PI * 2) / RIVER_LENGTH;

/** Returns the horizontal position of the shore on one side (-1 or 1) at `y`. */
const shore = (side: number, y: number): number =>
  WIDTH / 2 +
  side * (199 + Math.sin(y * ANGLE_PER_PIXEL * 9 + side) * 9 + Math.sin(y * ANGLE_PER_PIXEL * 23 + side * 2) * 5);

function water(c: Context, grow: number): void {
  c.beginPath();
  for (let y = -60; y <= RIVER_LENGTH + 60; y += 12) c.lineTo(shore(-1, y) - grow, y);
  for (let y = RIVER_LENGTH + 60; y >= -60; y -= 12) c.lineTo(shore(1, y) + grow, y);
  c.closePath();
}

/** Draws light and dark ripples on the water. */
function ripples(c: Context): void {
  const next = random(17);
  c.lineCap = 'round';
  strew(520, next, 380, RIVER_LENGTH, true, (x, y, originalY) => {
    const length = 14 + ((x * 7) % 26);
    const isLight = (x + originalY) % 3 > 1;
    c.strokeStyle = isLight ? 'rgba(236,252,250,.42)' : 'rgba(16,74,92,.2)';
    c.lineWidth = isLight ? 2.2 : 3;
    c.beginPath();
    c.moveTo(145 + x, y);
    c.quadraticCurveTo(145 + x + length / 2, y - 5, 145 + x + length, y);
    c.stroke();
  });
}

function lotus(c: Context, x: number, y: number, size: number): void {
  for (const [dx, dy, r] of [
    [0, 0, 1],
    [1.3, 0.5, 0.8],
    [-1, 0.9, 0.7],
  ] as const) {
    c.beginPath();
    c.ellipse(x + dx * size, y + dy * size, r * size, r * size * 0.66, 0, 0.3, 6.1);
    c.lineTo(x + dx * size, y + dy * size);
    c.closePath();
    c.fillStyle = dx ? '#4f9a5c' : '#6ab56a';
    c.fill();
    c.strokeStyle = '#1f4a30';
    c.lineWidth = 1.6;
    c.stroke();
  }
  icon(c, 'lotus', x - size * 0.7, y - size * 1.1, size * 1.4, { fill: '#ffb3c6', stroke: '#7a2a44', width: 30 });
}

function reeds(c: Context, x: number, y: number): void {
  c.lineCap = 'round';
  for (const lean of [-9, -4, 1, 6, 10]) {
    c.strokeStyle = lean % 2 ? '#4f7f3c' : '#79a84c';
    c.lineWidth = 3;
    c.beginPath();
    c.moveTo(x + lean * 0.4, y);
    c.quadraticCurveTo(x + lean * 0.7, y - 18, x + lean * 1.7, y - 34 - (lean & 7));
    c.stroke();
  }
}

/** Draws a spectator. */
function spectator(c: Context, x: number, y: number, cloth: string): void {
  c.strokeStyle = '#2a1a12';
  c.lineWidth = 1.6;
  c.fillStyle = 'rgba(40,30,16,.26)';
  c.beginPath();
  c.ellipse(x + 2, y, 9, 3.4, 0, 0, TURN);
  c.fill();
  c.fillStyle = linear(c, x, y - 20, x, y, [0, shade(cloth, 1.2)], [1, shade(cloth, 0.75)]);
  c.beginPath();
  c.moveTo(x - 4, y - 19);
  c.lineTo(x + 4, y - 19);
  c.lineTo(x + 8, y);
  c.lineTo(x - 8, y);
  c.closePath();
  c.fill();
  c.stroke();
  c.fillStyle = '#f2cfa8';
  c.beginPath();
  c.arc(x, y - 23, 5, 0, TURN);
  c.fill();
  c.stroke();
  c.fillStyle = '#2a1a14';
  c.beginPath();
  c.arc(x, y - 25, 5, 3.1, 6.3);
  c.fill();
}

const CLOTHS = ['#c0341e', '#3f7f9c', '#e0a02c', '#6a4a8c', '#4f8f5c', '#e58aa4'];

/** Draws both banks, from the far end to the near one. */
function banks(c: Context): void {
  const things: [y: number, draw: (y: number) => void][] = [];
  const next = random(59);
  for (const side of SIDES) {
    for (let y = 0; y < RIVER_LENGTH; y += 58 + next() * 34) {
      const [kind, aside, size] = [next(), next(), next()];
      const edge = shore(side, y);
      const x = edge + side * (34 + aside * 90);
      if (kind < 0.42) things.push([y, at => tree(c, x, at, 54 + size * 34, size > 0.5 ? WILLOW : LAND)]);
      else if (kind < 0.5) things.push([y, at => rock(c, x, at, 30 + size * 16, LAND)]);
      else if (kind < 0.64) things.push([y, at => reeds(c, edge + side * 6, at)]);
      else if (kind < 0.76) things.push([y, at => lotus(c, edge - side * 20, at, 13 + size * 4)]);
      else
        for (let one = 0; one < 3; one++)
          things.push([
            y + one * 7,
            at => spectator(c, edge + side * (20 + one * 19), at, CLOTHS[Math.floor(size * 17 + one) % CLOTHS.length]!),
          ]);
    }
  }
  // Each strip looks different because of its houses, so players see how far they have come.
  for (const [side, y, colour] of [
    [-1, 420, '#9c4a3a'],
    [1, 1340, '#4a6a7c'],
    [-1, 2180, '#5d6675'],
    [1, 2800, '#9c4a3a'],
  ] as const) {
    const x = shore(side, y) + side * 78;
    things.push([y, foot => drawAt(c, x, foot, c => house(c, 38, colour))]);
  }
  for (let y = 180; y < RIVER_LENGTH; y += 346)
    for (const side of SIDES)
      things.push([y, foot => flag(c, shore(side, y) + side * 14, foot, 92, side > 0 ? '#c0341e' : '#e0a02c', '龙')]);
  for (const [y, draw] of things.sort(([a], [b]) => a - b)) {
    draw(y);
    if (y < 160) draw(y + RIVER_LENGTH);
    if (y > RIVER_LENGTH - 160) draw(y - RIVER_LENGTH);
  }
}

function river(c: Context): void {
  meadow(c, WIDTH, RIVER_LENGTH, LAND, 41, true);
  for (const [grow, fill] of [
    [20, 'rgba(90,110,50,.5)'],
    [13, '#e2cd98'],
    [4, '#fff6dc'],
  ] as const) {
    water(c, grow);
    c.fillStyle = fill;
    c.fill();
  }
  water(c, 0);
  const deep: [number, string][] = [
    [0, '#8fd6cc'],
    [0.14, '#58b2b8'],
    [0.5, '#3f9cae'],
    [0.86, '#58b2b8'],
    [1, '#8fd6cc'],
  ];
  c.fillStyle = linear(c, 126, 0, 544, 0, ...deep);
  c.fill();
  c.save();
  c.clip();
  ripples(c);
  c.restore();
  banks(c);
}

const strip = (index: number): Painter => ({
  size: [WIDTH, STRIP_HEIGHT],
  draw(c, w) {
    c.scale(w / WIDTH, w / WIDTH);
    c.translate(0, -index * STRIP_HEIGHT);
    river(c);
  },
});

/** Three boats in the race, for the first screen of the activity. */
const poster: Painter = {
  size: [978, 930],
  draw(c, w, h) {
    const scale = w / 652;
    c.save();
    c.scale(scale, scale);
    c.translate(-9, -1180);
    river(c);
    c.restore();
    for (const [x, y, crew, size, time] of [
      [0.36, 0.42, CREWS.jade, 1.75, 0.3],
      [0.64, 0.36, CREWS.azure, 1.75, 0.7],
      [0.5, 0.62, CREWS.own, 2.15, 0.08],
    ] as const)
      drawAt(c, w * x, h * y, c => boat(c, time, crew), size);
    c.fillStyle = radial(c, w * 0.5, 0, w * 0.8, [0, 'rgba(255,240,190,.4)'], [1, 'rgba(255,240,190,0)']);
    c.fillRect(0, 0, w, h);
  },
};

/** Position of the rope at the finish, from the left. */
const ROPE = 470;

/** A boat that has arrived. It lies at a rope with its flags. */
const arrived: Painter = {
  size: [918, 225],
  draw(c, w, h) {
    c.scale(1.5, 1.5);
    const [wide, high] = [w / 1.5, h / 1.5];
    roundRect(c, 0, 0, wide, high, 12);
    c.clip();
    c.fillStyle = linear(c, 0, 0, 0, high, [0, '#8fd6cc'], [0.35, '#4fa8b4'], [1, '#2f8499']);
    c.fillRect(0, 0, wide, high);
    c.save();
    c.rotate(Math.PI / 2);
    c.translate(-145, -wide);
    ripples(c);
    c.restore();
    c.fillStyle = '#fff1cf';
    c.fillRect(ROPE, 0, 4, high);
    for (let y = 10; y < high; y += 26) flag(c, ROPE, y + 30, 30, y % 52 === 10 ? '#c0341e' : '#e0a02c');
    c.translate(390, high * 0.6);
    c.rotate(Math.PI / 2);
    c.scale(0.96, 0.96);
    boat(c, 0.08, CREWS.own);
  },
};

export const riverPictures: Painters = {
  ...Object.fromEntries(RIVER.map((name, index) => [name, strip(index)])),
  lz_bg_saizhou_jpg: poster,
  lz_img_zhongdian_png: arrived,
};
