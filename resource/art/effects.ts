/*
 * Turns an effect's name into a short strip of drawn frames. The name is matched against a list of
 * patterns to pick a drawing style and a colour, and a seed made from the name settles the rest.
 * Each style draws one moment around the origin, given the progress, a radius, the colour and a
 * random source. The frames are independent of each other, so motion depends on every frame
 * getting the same random numbers in the same order.
 */
import type { Canvas } from '@napi-rs/canvas';
import { type Context, canvas, fade, glow, icon, random, seedOf } from './brush';

export interface EffectSheet {
  /** Frames of one size, their middle on the origin. */
  frames: Canvas[];
  fps: number;
}

type DrawFrame = (c: Context, t: number, r: number, colour: [number, number, number], next: () => number) => void;

/**
 * Clamps alpha at zero from below; CSS itself caps values above 1.
 */
const rgba = ([r, g, b]: [number, number, number], a: number) => `rgba(${r},${g},${b},${Math.max(0, a)})`;

/** One frame at a share `t` of the way, within a radius `r`. */
const EFFECTS: Record<string, DrawFrame> = {
  ring(c, t, r, colour) {
    for (const [late, width] of [
      [0, 0.12],
      [0.25, 0.06],
    ] as const) {
      const at = t - late;
      // The second ring starts a quarter of the way in. Skipping it until then also keeps a
      // negative number out of the square root below. At t = 0.5 the rings have radii of about
      // 0.64r and 0.45r.
      if (at <= 0) continue;
      c.beginPath();
      // An end angle of 7 is more than 2π, so the circle closes.
      c.arc(0, 0, r * 0.9 * at ** 0.5, 0, 7);
      c.lineWidth = r * width * (1 - at) + 1;
      c.strokeStyle = rgba(colour, 1 - at);
      c.stroke();
    }
    sparks(c, t, r, colour, 8);
  },
  glow(c, t, r, colour) {
    const beat = 0.75 + 0.25 * Math.sin(t * Math.PI * 2);
    c.fillStyle = glow(
      c,
      0,
      0,
      r,
      [0, rgba(colour, 0)],
      [0.55, rgba(colour, 0.1)],
      [0.78, rgba(colour, 0.7 * beat)],
      [1, rgba(colour, 0)],
    );
    c.fillRect(-r, -r, r * 2, r * 2);
    for (let i = 0; i < 6; i++) {
      // The dots move on by one sixth of a circle per loop, so each ends where its neighbour began
      // and the repeat doesn't jump.
      const angle = ((i + t) / 6) * Math.PI * 2;
      c.fillStyle = rgba([255, 250, 220], 0.9 * beat);
      c.beginPath();
      c.arc(Math.cos(angle) * r * 0.78, Math.sin(angle) * r * 0.78, r * 0.035, 0, 7);
      c.fill();
    }
  },
  slash(c, t, r, colour) {
    c.rotate(-0.7);
    // The stroke has its full length from t = 0.46 on, and fades for the rest of the time.
    const reach = Math.min(1, t * 2.2);
    c.beginPath();
    c.moveTo(-r * 0.9, 0);
    c.quadraticCurveTo(-r * 0.9 + r * reach, -r * 0.5, -r * 0.9 + r * 1.8 * reach, 0);
    c.quadraticCurveTo(-r * 0.9 + r * reach, -r * 0.22, -r * 0.9, 0);
    c.fillStyle = rgba([255, 255, 255], 1 - t * 0.9);
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.2;
    c.fill();
    sparks(c, t, r, colour, 10);
  },
  fire(c, t, r, colour, next) {
    for (let i = 0; i < 14; i++) {
      // Each tongue takes the same number of random values in every frame, so it keeps its place
      // and only its age moves on.
      const life = (t + next()) % 1;
      const x = (next() - 0.5) * r * (1 - life * 0.5);
      // Shrinks to nothing with age; the 1 added where it is used keeps the radius positive.
      const size = r * 0.3 * (1 - life) * (0.6 + next() * 0.6);
      c.fillStyle = glow(
        c,
        x,
        r * 0.5 - life * r * 1.3,
        size + 1,
        [0, 'rgba(255,244,190,.95)'],
        [0.5, rgba(colour, 0.7)],
        [1, rgba(colour, 0)],
      );
      c.beginPath();
      c.arc(x, r * 0.5 - life * r * 1.3, size + 1, 0, 7);
      c.fill();
    }
  },
  rise(c, t, r, colour, next) {
    c.fillStyle = fade(c, 0, r, 0, -r, [0, rgba(colour, 0.55 * Math.sin(t * Math.PI))], [1, rgba(colour, 0)]);
    c.fillRect(-r * 0.5, -r, r, r * 2);
    for (let i = 0; i < 12; i++) {
      const life = (t + next()) % 1;
      c.fillStyle = rgba([255, 252, 224], Math.sin(life * Math.PI));
      c.fillRect((next() - 0.5) * r, r - life * 2 * r, 3, 10 + next() * 14);
    }
  },
  burst(c, t, r, colour) {
    c.fillStyle = glow(
      c,
      0,
      0,
      r * (0.3 + t * 0.7),
      [0, rgba([255, 255, 240], 1 - t)],
      [0.4, rgba(colour, 0.8 * (1 - t))],
      [1, rgba(colour, 0)],
    );
    c.fillRect(-r, -r, r * 2, r * 2);
    sparks(c, t, r, colour, 16);
  },
  wheel(c, t, r, colour) {
    for (let i = 0; i < 12; i++) {
      // With 12 dots and 12 frames, the wheel turns by exactly one dot per frame. The brightest
      // dot leads and the paler ones trail.
      const angle = (i / 12 + t) * Math.PI * 2;
      c.fillStyle = rgba(colour, (i + 1) / 12);
      c.beginPath();
      c.arc(Math.cos(angle) * r * 0.7, Math.sin(angle) * r * 0.7, r * 0.1, 0, 7);
      c.fill();
    }
  },
  shine(c, t, r, colour) {
    // The band starts wholly outside the left edge: at t = 0 it covers -1.8r to -r.
    const x = -r * 1.4 + t * r * 2.8;
    c.fillStyle = fade(
      c,
      x - r * 0.4,
      0,
      x + r * 0.4,
      0,
      [0, rgba(colour, 0)],
      [0.5, rgba([255, 255, 240], 0.8)],
      [1, rgba(colour, 0)],
    );
    c.fillRect(-r, -r, r * 2, r * 2);
  },
  star(c, t, r, colour) {
    const size = r * 1.2 * Math.sin(t * Math.PI);
    c.shadowColor = rgba(colour, 1);
    c.shadowBlur = r * 0.3;
    c.rotate(t * 1.2);
    // The size is 0 in the first frame, where 1 stands in so that the icon isn't drawn at zero
    // size.
    icon(c, 'beveled-star', -size / 2, -size / 2, size || 1, { fill: rgba([255, 246, 200], 1) });
  },
};

function sparks(c: Context, t: number, r: number, colour: [number, number, number], count: number): void {
  // Seeded by the count, so the sparks keep their directions from frame to frame, and two styles
  // with equal counts would share them.
  const next = random(count);
  for (let i = 0; i < count; i++) {
    const angle = (i / count) * Math.PI * 2 + next();
    const from = r * 0.3 + r * 0.6 * t ** 0.6;
    c.strokeStyle = rgba(i % 2 ? colour : [255, 252, 224], 1 - t);
    c.lineWidth = 2.5 * (1 - t) + 0.5;
    c.beginPath();
    c.moveTo(Math.cos(angle) * from, Math.sin(angle) * from);
    c.lineTo(Math.cos(angle) * (from + r * 0.18 * (1 - t)), Math.sin(angle) * (from + r * 0.18 * (1 - t)));
    c.stroke();
  }
}

/** Words in an effect's name, what it then looks like, and its colour. */
const WORDS: [RegExp, keyof typeof EFFECTS, [number, number, number]][] = [
  [/dianji|click/, 'ring', [255, 214, 120]],
  [/loading|jiazai/i, 'wheel', [255, 214, 120]],
  [/chengpinzhi/, 'glow', [255, 170, 60]],
  [/hongpinzhi/, 'glow', [255, 90, 60]],
  [/anjinpinzhi/, 'glow', [220, 180, 90]],
  [/jinpinzhi/, 'glow', [255, 224, 110]],
  [/dlu|btn|jdt|saoguang|liuguang/, 'shine', [255, 240, 190]],
  [/huo|fire|ran/, 'fire', [255, 120, 40]],
  [/shengji|sheng|up|lv/, 'rise', [255, 214, 110]],
  [/jin|unlock|kai|open|bao/, 'burst', [255, 200, 90]],
  [/hurt|dao|jian|zhan|hit/, 'slash', [255, 150, 90]],
  [/xing|star/, 'star', [255, 214, 110]],
  [/hui|heal|zhi/, 'rise', [130, 230, 110]],
  [/bing|shui|lan/, 'burst', [110, 190, 255]],
];

/**
 * Picked by the seed's remainder, e.g. 7 % 5 = 2 gives "ring". Reordering or extending the list
 * changes the look of unknown names.
 */
const ANY = ['burst', 'glow', 'ring', 'star', 'rise'] as const;
const FRAMES = 12;

/** An effect's frames by its name; unknown names still get always the same one. */
export function effect(name: string): EffectSheet {
  const seed = seedOf(name);
  const [, kind, colour] = WORDS.find(([word]) => word.test(name)) ?? [
    ,
    ANY[Math.abs(seed) % ANY.length]!,
    [255, 214, 120] as [number, number, number],
  ];
  const size = kind === 'shine' ? 240 : /pinzhi/.test(name) ? 124 : 160;
  const frames = Array.from({ length: FRAMES }, (_, i) =>
    canvas(size, kind === 'shine' ? 60 : size, (c, w, h) => {
      c.translate(w / 2, h / 2);
      // A new generator per frame repeats the same sequence. Progress runs from 0 to 11/12 and
      // never reaches 1, so a loop doesn't show its start twice.
      EFFECTS[kind]!(c, i / FRAMES, w / 2, colour, random(seed));
    }),
  );
  return { frames, fps: 20 };
}
