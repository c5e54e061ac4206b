import type { Canvas } from '@napi-rs/canvas';
import { canvas, icon, linear, radial, random, seedOf, TURN } from '../brush';
import { sceneFrames, sceneNames } from './ambience';
import { type DrawFrame, fillCircle, HIT_EFFECTS, rgba, sparks, type Tone, WHITE } from './blows';

interface EffectSheet {
  frames: Canvas[];
  fps: number;
  /** Position of the frames' upper left corner. */
  x: number;
  y: number;
}

/** Ratio of height to width of the light on a button. */
const SHINE_SHAPE = 0.3125;

/** All kinds of effects. Loops end as they begin. */
export const EFFECTS = {
  ...HIT_EFFECTS,
  ring(c, t, r, colour) {
    for (const [delay, width] of [
      [0, 0.12],
      [0.25, 0.06],
    ] as const) {
      const at = t - delay;
      if (at <= 0) continue;
      c.beginPath();
      c.arc(0, 0, r * 0.9 * at ** 0.5, 0, TURN);
      c.lineWidth = r * width * (1 - at) + 1;
      c.strokeStyle = rgba(colour, 1 - at);
      c.stroke();
    }
    sparks(c, t, r, colour, 8);
  },
  /** A light that runs around the frame of a cell. */
  frame(c, t, r, colour) {
    const side = r * 0.84;
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.16;
    c.lineWidth = r * 0.035;
    c.strokeStyle = rgba(colour, 0.55 + 0.25 * Math.sin(t * Math.PI * 2));
    c.beginPath();
    c.roundRect(-side, -side, side * 2, side * 2, r * 0.2);
    c.stroke();
    for (let i = 0; i < 20; i++) {
      const [x, y] = onSquare(t * 2 - i * 0.016, side);
      fillCircle(c, x, y, r * 0.055 * (1 - i / 20), rgba(i < 5 ? WHITE : colour, 1 - i / 20));
      fillCircle(c, -x, -y, r * 0.055 * (1 - i / 20), rgba(i < 5 ? WHITE : colour, 1 - i / 20));
    }
  },
  glow(c, t, r, colour) {
    const beat = 0.75 + 0.25 * Math.sin(t * Math.PI * 2);
    const light = [0, 0.1, 0.7 * beat, 0].map(alpha => rgba(colour, alpha));
    c.fillStyle = radial(c, 0, 0, r, [0, light[0]!], [0.55, light[1]!], [0.78, light[2]!], [1, light[3]!]);
    c.fillRect(-r, -r, r * 2, r * 2);
    for (let i = 0; i < 6; i++) {
      const angle = ((i + t) / 6) * Math.PI * 2;
      fillCircle(c, Math.cos(angle) * r * 0.78, Math.sin(angle) * r * 0.78, r * 0.035, rgba(WHITE, 0.9 * beat));
    }
  },
  fire(c, t, r, colour, seed) {
    const next = random(seed);
    c.globalCompositeOperation = 'lighter';
    for (let i = 0; i < 44; i++) {
      const life = (t + next()) % 1;
      const sway = Math.sin(life * 5 + i) * r * 0.08;
      const x = (next() - 0.5) * r * (1 - life * 0.75) + sway;
      const y = r * 0.62 - life * r * 1.45;
      const size = r * 0.24 * Math.sin((0.12 + life * 0.88) * Math.PI) * (0.6 + next() * 0.6) + 1;
      c.save();
      c.translate(x, y);
      c.scale(0.72, 1.5);
      fillCircle(
        c,
        0,
        0,
        size,
        radial(c, 0, 0, size, [0, 'rgba(255,232,150,.5)'], [0.5, rgba(colour, 0.34)], [1, rgba(colour, 0)]),
      );
      c.restore();
    }
    c.globalCompositeOperation = 'source-over';
  },
  rise(c, t, r, colour, seed) {
    const next = random(seed);
    const strength = Math.sin(t * Math.PI);
    c.save();
    c.scale(1, 0.3);
    fillCircle(
      c,
      0,
      r * 2.6,
      r * 0.7,
      radial(
        c,
        0,
        r * 2.6,
        r * 0.7,
        [0, rgba(WHITE, strength)],
        [0.6, rgba(colour, strength * 0.7)],
        [1, rgba(colour, 0)],
      ),
    );
    c.restore();
    for (let i = 0; i < 9; i++) {
      const x = (next() - 0.5) * r;
      const width = r * (0.05 + next() * 0.1);
      const top = -r * (0.2 + next() * 0.75);
      c.fillStyle = linear(c, 0, r * 0.78, 0, top, [0, rgba(colour, 0.6 * strength)], [1, rgba(colour, 0)]);
      c.fillRect(x - width / 2, top, width, r * 0.78 - top);
    }
    for (let i = 0; i < 14; i++) {
      const life = (t + next()) % 1;
      fillCircle(
        c,
        (next() - 0.5) * r * 1.2,
        r * 0.8 - life * 1.6 * r,
        r * 0.03,
        rgba(WHITE, Math.sin(life * Math.PI)),
      );
    }
  },
  /** Green crosses and rising light, for healing. */
  heal(c, t, r, colour, seed) {
    EFFECTS.rise(c, t, r, colour, seed);
    const next = random(seed + 1);
    for (let i = 0; i < 6; i++) {
      const life = (t + i / 6) % 1;
      const size = r * 0.2;
      c.globalAlpha = Math.sin(life * Math.PI);
      const x = (next() - 0.5) * r * 1.1 - size / 2;
      icon(c, 'health-normal', x, r * 0.6 - life * r * 1.3, size, { fill: '#f2ffe0', stroke: rgba(colour, 1) });
      c.globalAlpha = 1;
    }
  },
  /** Slow rays behind something that has been won. */
  rays(c, t, r, colour) {
    c.rotate((t * Math.PI * 2) / 12);
    for (let i = 0; i < 12; i++) {
      c.rotate((Math.PI * 2) / 12);
      c.beginPath();
      c.moveTo(0, 0);
      c.lineTo(-r * 0.15, -r);
      c.lineTo(r * 0.15, -r);
      c.fillStyle = radial(c, 0, 0, r, [0, rgba(colour, 0.75)], [1, rgba(colour, 0)]);
      c.fill();
    }
    fillCircle(c, 0, 0, r * 0.5, radial(c, 0, 0, r * 0.5, [0, rgba(WHITE, 0.85)], [1, rgba(colour, 0)]));
  },
  wheel(c, t, r, colour) {
    for (let i = 0; i < 12; i++) {
      const angle = (i / 12 + t) * Math.PI * 2;
      fillCircle(
        c,
        Math.cos(angle) * r * 0.7,
        Math.sin(angle) * r * 0.7,
        r * (0.04 + 0.006 * i),
        rgba(colour, (i + 1) / 12),
      );
    }
  },
  /** A light that passes over a button. */
  shine(c, t, r, colour) {
    const x = -r * 1.4 + t * r * 2.8;
    const stops: [number, string][] = [
      [0, rgba(colour, 0)],
      [0.5, rgba(WHITE, 0.8)],
      [1, rgba(colour, 0)],
    ];
    c.save();
    c.transform(1, 0, -0.5, 1, 0, 0);
    c.fillStyle = linear(c, x - r * 0.3, 0, x + r * 0.3, 0, ...stops);
    c.fillRect(x - r * 0.3, -r, r * 0.6, r * 2);
    c.restore();
    // The light fades before the edges of the picture, which would be visible on a round button.
    const half = r * SHINE_SHAPE;
    c.globalCompositeOperation = 'destination-in';
    const soft: [number, string][] = [
      [0, rgba(WHITE, 0)],
      [0.2, rgba(WHITE, 1)],
      [0.8, rgba(WHITE, 1)],
      [1, rgba(WHITE, 0)],
    ];
    for (const gradient of [linear(c, -r, 0, r, 0, ...soft), linear(c, 0, -half, 0, half, ...soft)]) {
      c.fillStyle = gradient;
      c.fillRect(-r, -half, 2 * r, 2 * half);
    }
  },
  star(c, t, r, colour) {
    const size = r * 1.3 * Math.sin((0.08 + t * 0.84) * Math.PI);
    EFFECTS.rays(c, t, r * 0.9, colour);
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.2;
    icon(c, 'round-star', -size / 2, -size / 2, size, { fill: '#fff3c0', stroke: rgba(colour, 1), width: 30 });
  },
  /** Drifting clouds. */
  mist(c, t, r, colour, seed) {
    const next = random(seed);
    for (let i = 0; i < 16; i++) {
      const life = (t + next()) % 1;
      const x = (next() - 0.5) * r * 1.3 + (life - 0.5) * r * 0.5;
      const y = (next() - 0.5) * r * 0.9;
      const size = r * (0.2 + next() * 0.28);
      fillCircle(
        c,
        x,
        y,
        size,
        radial(c, x, y, size, [0, rgba(colour, 0.5 * Math.sin(life * Math.PI))], [1, rgba(colour, 0)]),
      );
    }
  },
  lightning(c, t, r, colour, seed) {
    const next = random(seed + Math.floor(t * 6));
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.2;
    for (const x of [-0.3, 0.1, 0.35]) {
      c.beginPath();
      c.moveTo(r * x * 0.4, -r);
      for (let y = -0.8; y <= 0.7; y += 0.17) c.lineTo(r * (x + (next() - 0.5) * 0.34), r * y);
      c.lineWidth = r * 0.045 * (1.2 - t);
      c.strokeStyle = rgba(WHITE, 1.1 - t);
      c.stroke();
    }
    c.shadowBlur = 0;
    sparks(c, t, r, colour, 8);
  },
  /** Falling petals. */
  petals(c, t, r, colour, seed) {
    const next = random(seed);
    for (let i = 0; i < 12; i++) {
      const life = (t + next()) % 1;
      c.save();
      c.translate((next() - 0.5) * r * 1.5 + Math.sin(life * 6) * r * 0.1, -r * 0.9 + life * r * 1.8);
      c.rotate(life * 5 + i);
      c.beginPath();
      c.ellipse(0, 0, r * 0.09, r * 0.045, 0, 0, TURN);
      c.fillStyle = rgba(i % 3 ? colour : WHITE, Math.sin(life * Math.PI));
      c.fill();
      c.restore();
    }
  },
} satisfies Record<string, DrawFrame>;

type EffectName = keyof typeof EFFECTS;

/** Returns a point on the edge of a square. `turn` goes once around from 0 to 1. */
function onSquare(turn: number, side: number): [number, number] {
  const at = ((((turn % 1) + 1) % 1) * 4) % 4;
  const along = (at % 1) * 2 * side - side;
  return (
    [
      [along, -side],
      [side, along],
      [-along, side],
      [-side, -along],
    ] as [number, number][]
  )[Math.floor(at)]!;
}

const GOLD: Tone = [255, 206, 110];
const RED: Tone = [255, 96, 60];
const GREEN: Tone = [130, 226, 110];
const BLUE: Tone = [104, 186, 255];
const VIOLET: Tone = [196, 130, 255];
const PINK: Tone = [255, 150, 190];

/** Kind and colour of effects by parts of their names. The first match counts. */
const KIND_PATTERNS: [RegExp, EffectName, Tone][] = [
  [/dianji|click/, 'ring', GOLD],
  // Shown when gained items reach a counter of the top bar. A ring keeps the number readable.
  [/_fly\d/, 'ring', GOLD],
  // For a progress bar that is full.
  [/jdtman/, 'shine', GOLD],
  [/loading|jiazai|jdt/i, 'wheel', GOLD],
  [/chengpinzhi|txtx|pzkzs05|qctx/, 'frame', GOLD],
  [/hongpinzhi|pzs7/, 'frame', RED],
  [/pinzhi|pzs|qck|xlz|i6400/, 'frame', [255, 232, 150]],
  [/dlu|btn|saoguang|liuguang|yellow|_sm|lk$/, 'shine', GOLD],
  [/shengli|zdsl|cg$|hccg|gx$|gxz|gxy|gxs/, 'rays', GOLD],
  [/zdsb|shibai/, 'mist', [120, 110, 130]],
  [/csm|chuansong|zhen/, 'spell', BLUE],
  [/yun|fliao|_wu_/, 'mist', [240, 234, 220]],
  [/baihu|xuanwu|qinglong|zhuque|tt$|xwtt/, 'spell', VIOLET],
  [/hua(?!n)|ban$|beihuan|yezi/, 'petals', PINK],
  [/sdian|dian|lei/, 'lightning', BLUE],
  [/huo|fire|ran|hjrq/, 'fire', [255, 120, 40]],
  [/lmzb_xue/, 'burst', RED],
  [/jiaxue|hui|heal|xue$/, 'heal', GREEN],
  [/shengji|sheng|up|lv|jinjie/, 'rise', GOLD],
  [/kai|unlock|open|bao|_bz|zibao/, 'burst', GOLD],
  [/hurt|dao|jian|zhan|hit|beig|zd/, 'slash', [255, 150, 90]],
  [/xing|star|xx/, 'star', GOLD],
  [/bing|shui|lan/, 'mist', BLUE],
  [/zi(se)?(_|$)/, 'glow', VIOLET],
];

const FALLBACK_KINDS: EffectName[] = ['glow', 'burst', 'rise', 'rays', 'ring'];

/** Returns the kind and colour of an effect. Unknown names always get the same ones. */
export function effectOf(name: string): { kind: EffectName; colour: Tone } {
  const known = KIND_PATTERNS.find(([word]) => word.test(name));
  return known
    ? { kind: known[1], colour: known[2] }
    : { kind: FALLBACK_KINDS[Math.abs(seedOf(name)) % FALLBACK_KINDS.length]!, colour: GOLD };
}

/** Effects that the start script plays. */
export const effectNames = { start: ['dljm_mc_jdtjz', 'com_mc_dlu', 'com_loading'] };

/** Number of frames of each effect. */
const FRAMES = 12;
/** Sizes of effects, 180 by 180 by default. The light of a cell is just outside its frame. */
const SIZES: Partial<Record<EffectName, [number, number]>> = {
  frame: [132, 132],
  shine: [256, 256 * SHINE_SHAPE],
  rays: [240, 240],
};

/** Effects that the game does not place by their middle, and where their middle is instead. */
const OFF_CENTRE: [RegExp, number, number][] = [
  [/^(wh_mc_i6400|chk_mc_qck)/, -16, -31],
  [/^jxtx_mc_qctx/, 90, 92],
  [/^jmtx_mc_(hq|lvs|laq|qnqhu)$/, 175, 175],
  [/^jmtx_mc_(hmdj|hmbktx)$/, 150, 150],
  [/^jmtx_mc_gx/, 334, 309],
  [/^jmtx_mc_tpztx/, 100, 140],
  [/^wjsj_mc_xlz/, 180, 500],
  [/^wjxt_mc_lf/, 102, 103],
  [/^mrlb_xz/, 89, 95],
];

/** Returns the frames of an effect: its own scene, or the kind that fits its name. */
export function effect(name: string): EffectSheet {
  const sceneSheet = sceneFrames(name);
  if (sceneSheet) return sceneSheet;
  const { kind, colour } = effectOf(name);
  const [width, height] = SIZES[kind] ?? [180, 180];
  const frames = Array.from({ length: FRAMES }, (_, i) =>
    canvas(width, height, c => {
      c.translate(width / 2, height / 2);
      EFFECTS[kind](c, i / FRAMES, width / 2, colour, seedOf(kind));
    }),
  );
  return { frames, fps: 18, x: -width / 2, y: -height / 2 };
}

/** Returns the name of an effect's sheet. Effects that look alike share one. */
export function effectSheet(name: string): string {
  if (sceneNames.includes(name)) return name;
  const { kind, colour } = effectOf(name);
  return [kind, ...colour].join('_');
}

/** Returns the offset of an effect's middle from the point at which the game places it. */
export function shiftOf(name: string): [x: number, y: number] {
  const [, x, y] = OFF_CENTRE.find(([word]) => word.test(name)) ?? [name, 0, 0];
  return [x, y];
}
