import type { AnimationData, SkeletonFile, SlotKey } from '../../src/engine/display/armature';
import { type Context, icon, linear, radial, random, roundRect, shade, TURN } from './brush';
import { INK } from './buildings';
import { drawAt, SIDES } from './cityHalls';
import { fillCircle, type Tone } from './effects/blows';
import type { Scene } from './effects/scene';
import type { Painter, Painters } from './painters';
import { shape } from './parts';

/** Dragon boats and objects in their river, seen from above. The bow points up. */

const foam = (a: number) => `rgba(240,252,250,${a})`;

interface Crew {
  hull: string;
  trim: string;
  cloth: string;
}

export const CREWS: Record<'own' | 'jade' | 'azure', Crew> = {
  own: { hull: '#c0341e', trim: '#ffcf5a', cloth: '#e8552e' },
  jade: { hull: '#2f7f5c', trim: '#ffe39a', cloth: '#3fa07a' },
  azure: { hull: '#2f5f9c', trim: '#ffe39a', cloth: '#4a86c8' },
};

/** Outline of the hull, with the bow at the top. */
const HULL = 'M0 -74 C14 -58 20 -30 20 4 C20 40 14 70 5 88 L-5 88 C-14 70 -20 40 -20 4 C-20 -30 -14 -58 0 -74 Z';
const SEATS = [-36, -16, 4, 24, 44];

/** Draws the waves of a boat: lines from the bow on both sides, and foam behind the stern. */
function wake(c: Context, t: number): void {
  c.lineCap = 'round';
  for (const side of SIDES) {
    for (const [phase, width] of [
      [0, 4],
      [0.34, 3],
      [0.68, 2.4],
    ] as const) {
      const life = (t + phase) % 1;
      c.strokeStyle = foam(0.75 * (1 - life));
      c.lineWidth = width;
      c.beginPath();
      c.moveTo(side * (10 + life * 12), -66 + life * 40);
      c.quadraticCurveTo(side * (24 + life * 16), -10 + life * 40, side * (32 + life * 22), 60 + life * 50);
      c.stroke();
    }
  }
  const tail = linear(c, 0, 80, 0, 134, [0, foam(0.75)], [1, foam(0)]);
  shape(
    c,
    tail,
    `M-7 82 Q${-16 - 3 * Math.sin(t * TURN)} 112 -12 134 L12 134 Q${16 + 3 * Math.sin(t * TURN)} 112 7 82 Z`,
    0.01,
  );
}

function paddle(c: Context, side: number, y: number, t: number, { trim }: Crew): void {
  const swing = Math.sin(t * TURN) * 0.42;
  const dips = Math.cos(t * TURN) > 0;
  c.save();
  c.translate(side * 15, y);
  c.rotate(side * (0.12 + swing));
  c.strokeStyle = INK;
  c.lineWidth = 5.4;
  c.beginPath();
  c.moveTo(0, 0);
  c.lineTo(side * 30, 0);
  c.stroke();
  c.strokeStyle = '#d9a866';
  c.lineWidth = 2.8;
  c.stroke();
  c.fillStyle = dips ? shade(trim, 0.8) : trim;
  c.lineWidth = 1.8;
  c.strokeStyle = INK;
  c.beginPath();
  c.ellipse(side * 34, 0, 8, 4.6, 0, 0, TURN);
  c.fill();
  c.stroke();
  if (dips) {
    c.strokeStyle = foam(0.8);
    c.lineWidth = 2.4;
    c.beginPath();
    c.arc(side * 36, 3, 11, 0.3, 2.6);
    c.stroke();
  }
  c.restore();
}

/** Draws a rower from above: a head under a scarf, between two shoulders. */
function rower(c: Context, x: number, y: number, lean: number, { cloth }: Crew): void {
  c.strokeStyle = INK;
  c.lineWidth = 1.8;
  c.fillStyle = shade(cloth, 0.86);
  c.beginPath();
  c.ellipse(x, y + 2, 9, 6.4, 0, 0, TURN);
  c.fill();
  c.stroke();
  c.beginPath();
  c.arc(x, y - lean, 5.6, 0, TURN);
  c.fillStyle = linear(c, 0, y - 6 - lean, 0, y + 6 - lean, [0, '#3a241a'], [0.5, '#2a1a14'], [1, '#5a3a26']);
  c.fill();
  c.stroke();
  c.strokeStyle = cloth;
  c.lineWidth = 2.6;
  c.beginPath();
  c.arc(x, y - lean, 4.6, 3.5, 5.9);
  c.stroke();
}

/** Draws the carved head at the bow, with its horns laid back. */
function dragonHead(c: Context, { hull, trim }: Crew): void {
  for (const side of SIDES) {
    shape(c, trim, `M${side * 7} -78 Q${side * 18} -74 ${side * 20} -58 Q${side * 12} -66 ${side * 5} -68 Z`, 1.8);
    c.strokeStyle = trim;
    c.lineWidth = 2.4;
    c.beginPath();
    c.moveTo(side * 6, -100);
    c.quadraticCurveTo(side * 20, -104, side * 22, -92);
    c.stroke();
  }
  const scales = linear(c, 0, -110, 0, -64, [0, shade(hull, 1.3)], [1, shade(hull, 0.8)]);
  shape(
    c,
    scales,
    'M0 -112 C8 -112 9 -102 9 -96 C14 -92 15 -82 12 -74 C8 -66 -8 -66 -12 -74 C-15 -82 -14 -92 -9 -96 C-9 -102 -8 -112 0 -112 Z',
    2.4,
  );
  shape(c, trim, 'M0 -96 C4 -90 4 -78 0 -68 C-4 -78 -4 -90 0 -96 Z', 1.2);
  for (const side of SIDES) {
    fillCircle(c, side * 8, -88, 3.6, '#fff8e0');
    fillCircle(c, side * 8.6, -89, 1.9, INK);
    fillCircle(c, side * 3.4, -107, 1.5, INK);
  }
}

export function boat(c: Context, t: number, crew: Crew): void {
  wake(c, t);
  c.fillStyle = 'rgba(10,40,52,.32)';
  c.beginPath();
  c.ellipse(5, 12, 25, 92, 0, 0, TURN);
  c.fill();
  for (const y of SEATS) for (const side of SIDES) paddle(c, side, y, t, crew);
  const wood = linear(c, -20, 0, 20, 0, [0, shade(crew.hull, 1.25)], [0.5, crew.hull], [1, shade(crew.hull, 0.68)]);
  shape(c, wood, HULL, 2.6);
  c.save();
  c.scale(0.74, 0.9);
  shape(c, linear(c, -16, 0, 16, 0, [0, '#8a5a34'], [0.5, '#b98452'], [1, '#7a4a2a']), HULL, 1.8);
  c.restore();
  c.strokeStyle = crew.trim;
  c.lineWidth = 1.8;
  for (const side of SIDES) {
    c.beginPath();
    c.moveTo(side * 8, -58);
    c.bezierCurveTo(side * 19, -30, side * 19, 40, side * 7, 80);
    c.stroke();
  }
  const lean = Math.sin(t * TURN) * 3;
  for (const y of SEATS) for (const side of SIDES) rower(c, side * 7.4, y, lean, crew);
  // The drummer is behind the head, and the steersman at the stern.
  fillCircle(c, 0, -54, 7, INK);
  fillCircle(c, 0, -54, 5.4, '#fff1cf');
  fillCircle(c, 0, 66, 6.6, INK);
  fillCircle(c, 0, 66, 5, crew.trim);
  shape(c, crew.trim, `M-4 86 Q${-12 + lean} 98 0 112 Q${12 + lean} 98 4 86 Z`, 2);
  dragonHead(c, crew);
}

/** Where the boat's middle is in its own clip, and in the clips of effects on it. */
const MIDDLE: [number, number] = [336, 330];

const onBoat = (frames: number, fps: number, draw: Scene['draw']): Scene => ({
  area: [MIDDLE[0] - 84, MIDDLE[1] - 132, 168, 276],
  frames,
  fps,
  draw: (c, t) => drawAt(c, ...MIDDLE, c => draw(c, t)),
});

/** Returns a light that surrounds the boat for a while. */
const aura = ([r, g, b]: Tone, sign: string): Scene =>
  onBoat(12, 12, (c, t) => {
    const beat = 0.75 + 0.25 * Math.sin(t * TURN);
    c.save();
    c.scale(0.52, 1);
    const light: [number, string][] = [
      [0.5, `rgba(${r},${g},${b},0)`],
      [0.82, `rgba(${r},${g},${b},${0.5 * beat})`],
      [0.94, `rgba(255,252,232,${0.85 * beat})`],
      [1, `rgba(${r},${g},${b},0)`],
    ];
    fillCircle(c, 0, 0, 124, radial(c, 0, 0, 124, ...light));
    c.restore();
    for (let spark = 0; spark < 6; spark++) {
      const angle = (spark / 6 + t / 6) * TURN;
      const [x, y] = [Math.cos(angle) * 60, Math.sin(angle) * 116];
      icon(c, sign, x - 11, y - 11, 22, { fill: '#fffbe0', stroke: `rgb(${r},${g},${b})`, width: 50 });
    }
  });

/** Returns the clip of an object in the river, which is 50 or 70 pixels wide. `draw` has its middle at the origin. */
const riverObject = (size: 50 | 70, frames: number, fps: number, draw: Scene['draw']): Scene => {
  const [x, y] = [50 + size / 2, 40 + size / 2];
  return { area: [x - 50, y - 46, 100, 92], frames, fps, draw: (c, t) => drawAt(c, x, y, c => draw(c, t)) };
};

/** Draws rings in the water around an object. */
function ripples(c: Context, t: number, r: number): void {
  for (const phase of [0, 0.5]) {
    const life = (t + phase) % 1;
    c.strokeStyle = foam(0.6 * (1 - life));
    c.lineWidth = 2.4;
    c.beginPath();
    c.ellipse(0, 8, r * (0.9 + life * 0.5), r * (0.46 + life * 0.3), 0, 0, TURN);
    c.stroke();
  }
}

function log(c: Context, x: number, y: number, length: number, turn: number): void {
  c.save();
  c.translate(x, y);
  c.rotate(turn);
  const bark = linear(c, 0, -9, 0, 10, [0, '#d9a468'], [0.4, '#a06a38'], [1, '#5a3418']);
  c.lineWidth = 2.4;
  c.strokeStyle = INK;
  roundRect(c, -length / 2, -9, length, 18, 8);
  c.fillStyle = bark;
  c.fill();
  c.stroke();
  c.fillStyle = '#f0cf98';
  c.beginPath();
  c.ellipse(length / 2 - 4, 0, 5, 8.4, 0, 0, TURN);
  c.fill();
  c.stroke();
  c.lineWidth = 1.4;
  c.beginPath();
  c.ellipse(length / 2 - 4, 0, 2, 4, 0, 0, TURN);
  c.moveTo(-length / 2 + 8, -3);
  c.lineTo(length / 4, -3);
  c.moveTo(-length / 4, 4);
  c.lineTo(length / 3, 4);
  c.stroke();
  c.restore();
}

const REEF = 'M-25 14 L-20 -4 L-10 -10 L-4 -26 L8 -22 L13 -8 L24 0 L26 14 Q0 22 -25 14 Z';

function reef(c: Context): void {
  shape(c, linear(c, -20, -26, 20, 18, [0, '#c2ccd0'], [0.5, '#7d8a92'], [1, '#47525c']), REEF, 2.6);
  shape(c, 'rgba(255,255,255,.42)', 'M-4 -22 L6 -19 L2 -8 L-8 -7 Z', 0.01);
  shape(c, '#6f9a56', 'M-24 12 L-19 -1 L-10 4 L2 1 L12 5 L24 4 L25 13 Q0 20 -24 12 Z', 0.01);
}

function whirl(c: Context, t: number): void {
  fillCircle(c, 0, 2, 36, radial(c, 0, 2, 36, [0, '#0c3444'], [0.5, 'rgba(20,82,102,.85)'], [1, 'rgba(40,120,140,0)']));
  c.lineCap = 'round';
  for (let arm = 0; arm < 3; arm++) {
    c.strokeStyle = foam(0.9 - arm * 0.14);
    c.lineWidth = 3.8;
    c.beginPath();
    for (let step = 0; step <= 22; step++) {
      const angle = t * TURN + (arm / 3) * TURN + step * 0.17;
      const r = 5 + step * 1.35;
      c.lineTo(Math.cos(angle) * r, 2 + Math.sin(angle) * r * 0.74);
    }
    c.stroke();
  }
}

const splash = (c: Context, t: number): void => {
  const next = random(5);
  fillCircle(
    c,
    0,
    0,
    34 * t ** 0.5,
    radial(c, 0, 0, 34 * t ** 0.5 + 1, [0.4, foam(0)], [0.85, foam(0.8 * (1 - t))], [1, foam(0)]),
  );
  for (let drop = 0; drop < 18; drop++) {
    const [angle, reach] = [next() * TURN, 18 + next() * 30];
    const [x, y] = [
      Math.cos(angle) * reach * t ** 0.6,
      Math.sin(angle) * reach * t ** 0.6 - Math.sin(t * Math.PI) * 16,
    ];
    fillCircle(c, x, y, (2 + next() * 3.6) * (1 - t * 0.7), foam(0.95 * (1 - t)));
  }
};

const bob = (t: number) => Math.sin(t * TURN) * 1.6;

export const boatScenes: Record<string, Scene> = {
  lz_mc_lz: onBoat(12, 16, (c, t) => boat(c, t, CREWS.own)),
  lz_mc_buff_wd: aura([90, 190, 255], 'round-shield'),
  lz_mc_buff_zf: aura([255, 196, 70], 'lotus'),
  // Logs (`mt`) and a reef (`js`), both whole (`zc`) and broken (`ps`).
  lz_mc_zc_mt: riverObject(50, 8, 8, (c, t) => {
    ripples(c, t, 26);
    log(c, -2, -5 + bob(t), 44, -0.14);
    log(c, 3, 9 + bob(t), 46, 0.1);
  }),
  lz_mc_ps_mt: riverObject(50, 8, 8, (c, t) => {
    ripples(c, t, 24);
    log(c, -15, -8 + bob(t), 20, 0.7);
    log(c, 14, -4 - bob(t), 18, -0.8);
    log(c, -2, 13 + bob(t), 22, 0.2);
  }),
  lz_mc_zc_js: riverObject(50, 8, 7, (c, t) => {
    ripples(c, t, 28);
    reef(c);
    c.strokeStyle = foam(0.85);
    c.lineWidth = 3;
    c.beginPath();
    for (let x = -28; x <= 28; x += 4) c.lineTo(x, 15 + Math.sin(x / 5 + t * TURN) * 1.8);
    c.stroke();
  }),
  lz_mc_ps_js: riverObject(50, 8, 7, (c, t) => {
    ripples(c, t, 26);
    for (const [x, y, size] of [
      [-14, 2, 0.44],
      [13, -4, 0.4],
      [2, 12, 0.34],
    ] as const)
      drawAt(c, x, y, reef, size);
  }),
  lz_mc_xw: riverObject(70, 12, 14, whirl),
  lz_mc_bz: riverObject(50, 10, 20, splash),
};

// ---- light on the water ------------------------------------------------------------------------------------------------

const FLOW_MS = 2400;
const GLINTS = [-250, -150, -60, 30, 110, 190, 260].map((x, index) => ({ x: x * 0.62, phase: (index * 3) % 7 }));

/** Returns the keyframes of a glint that drifts with the stream. */
function drifting(x: number, phase: number): SlotKey[] {
  const top = -40 + phase * 130;
  return [
    { t: 0, x, y: top, scaleX: 0.6, scaleY: 0.6, alpha: 0 },
    { t: FLOW_MS * (0.3 + phase * 0.05), x: x + 6, y: top + 120, scaleX: 1.1, scaleY: 1, alpha: 0.8 },
    { t: FLOW_MS, x, y: top + 330, scaleX: 0.7, scaleY: 0.6, alpha: 0 },
  ];
}

/** Returns the surface of the river as one effect. */
export function stream(): { pictures: Painters; file: SkeletonFile } {
  const glint: Painter = {
    size: [90, 16],
    draw(c, w, h) {
      c.lineCap = 'round';
      for (const [from, to, y, a] of [
        [0.1, 0.9, 0.35, 0.85],
        [0.3, 0.75, 0.75, 0.5],
      ] as const) {
        c.strokeStyle = foam(a);
        c.lineWidth = 3;
        c.beginPath();
        c.moveTo(w * from, h * y);
        c.quadraticCurveTo(w / 2, h * (y - 0.3), w * to, h * y);
        c.stroke();
      }
    },
  };
  const slots = GLINTS.map((_, index) => ({ name: `glint${index}`, picture: 'glint' }));
  const tracks = Object.fromEntries(GLINTS.map(({ x, phase }, index) => [`glint${index}`, drifting(x, phase)]));
  const bf: AnimationData = { duration: FLOW_MS, times: 0, tracks };
  return { pictures: { glint }, file: { armatures: { mc: { slots, animations: { bf } } } } };
}

// ---- signs -----------------------------------------------------------------------------------------------------------

const SKILLS: Record<string, [sign: string, light: string, dark: string]> = {
  wd: ['round-shield', '#8fd0ff', '#22548c'],
  zd: ['fire-bomb', '#ffb070', '#a32a1c'],
  zf: ['lotus', '#ffe08a', '#a8701c'],
  hx: ['hammer-nails', '#c4ec8a', '#3f7a2c'],
};

const skill = ([sign, light, dark]: [string, string, string]): Painter => ({
  size: [138, 138],
  draw(c, w) {
    const r = w / 2;
    fillCircle(c, r, r + 3, r - 4, 'rgba(20,14,8,.5)');
    fillCircle(c, r, r, r - 5, linear(c, 0, 0, 0, w, [0, '#ffe6a4'], [1, '#9a6420']));
    fillCircle(c, r, r, r - 12, INK);
    fillCircle(c, r, r, r - 15, radial(c, r, r * 0.7, r, [0, light], [1, dark]));
    icon(c, sign, r - 38, r - 42, 76, { fill: '#fffaf0', stroke: 'rgba(42,26,18,.75)', width: 34 });
  },
});

/** Background of the countdown. */
const drum: Painter = {
  size: [330, 330],
  draw(c, w) {
    const r = w / 2;
    fillCircle(c, r, r + 8, r - 14, 'rgba(10,20,26,.45)');
    fillCircle(c, r, r, r - 16, linear(c, 0, 0, 0, w, [0, '#d8452c'], [1, '#6a160e']));
    for (let nail = 0; nail < 24; nail++) {
      const angle = (nail / 24) * TURN;
      fillCircle(c, r + Math.cos(angle) * (r - 28), r + Math.sin(angle) * (r - 28), 7, '#ffcf5a');
    }
    fillCircle(c, r, r, r - 42, INK);
    fillCircle(c, r, r, r - 46, radial(c, r, r * 0.8, r, [0, '#8a4a2c'], [1, '#4a2014']));
  },
};

const arrows: Painter = {
  size: [330, 60],
  draw(c, w, h) {
    for (const side of SIDES)
      for (const [step, a] of [0.95, 0.65, 0.35].entries())
        drawAt(c, w / 2 + side * (62 + step * 38), h / 2, c => {
          c.globalAlpha = a;
          shape(c, '#ffe39a', `M${side * -14} -20 L${side * 14} 0 L${side * -14} 20 L${side * -4} 0 Z`, 3);
        });
  },
};

export const boatPictures: Painters = {
  ...Object.fromEntries(Object.entries(SKILLS).map(([name, look]) => [`lz_btn_${name}_png`, skill(look)])),
  lz_img_gu_png: drum,
  lz_img_zhiyin_png: arrows,
  lz_img_naijiu_png: {
    size: [54, 54],
    draw: (c, w) => icon(c, 'hearts', 2, 2, w - 4, { fill: '#ff7a5a', stroke: '#3a0e08', width: 46 }),
  },
};
