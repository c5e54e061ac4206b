import type { AnimationData, SkeletonFile, SlotKey } from '../../../src/engine/display/armature';
import { stream } from '../boats';
import { icon, radial } from '../brush';
import type { Painter, Painters } from '../painters';
import type { Tone } from './blows';
import { EFFECTS, effectOf } from './effects';

const tone = ([r, g, b]: Tone, a: number) => `rgba(${r},${g},${b},${a})`;

/** Returns the pictures that all skeletal effects consist of, in the effect's colour. */
function parts(name: string): Painters {
  const { kind, colour } = effectOf(name);
  const still = (size: number, at: number, which = kind): Painter => ({
    size: [size, size],
    draw(c, w) {
      c.translate(w / 2, w / 2);
      EFFECTS[which](c, at, w / 2, colour, 7);
    },
  });
  return {
    rays: still(260, 0, 'rays'),
    core: still(180, 0.35),
    circle: still(220, 0.45, 'spell'),
    light: {
      size: [120, 120],
      draw(c, w) {
        c.fillStyle = radial(
          c,
          w / 2,
          w / 2,
          w / 2,
          [0, 'rgba(255,252,232,.95)'],
          [0.35, tone(colour, 0.6)],
          [1, tone(colour, 0)],
        );
        c.fillRect(0, 0, w, w);
      },
    },
    spark: { size: [28, 28], draw: (c, w) => icon(c, 'sparkles', 0, 0, w, { fill: '#fff6d0' }) },
  };
}

/** Keys of a part that turns and pulsates endlessly. */
const turning = (duration: number, size = 1, lift = 0): SlotKey[] => [
  { t: 0, y: lift, rotation: 0, scaleX: size, scaleY: size, alpha: 0.75 },
  { t: duration / 2, y: lift, rotation: 180, scaleX: size * 1.08, scaleY: size * 1.08, alpha: 1 },
  { t: duration, y: lift, rotation: 360, scaleX: size, scaleY: size, alpha: 0.75 },
];

/** Keys of a part that appears suddenly, stays for a moment and fades. */
const flash = (duration: number, from: number, size: number, turn = 0): SlotKey[] => [
  { t: 0, scaleX: 0.1, scaleY: 0.1, alpha: 0 },
  { t: from, scaleX: 0.1, scaleY: 0.1, alpha: 0 },
  { t: from + duration * 0.22, rotation: turn / 2, scaleX: size * 1.15, scaleY: size * 1.15, alpha: 1 },
  { t: from + duration * 0.4, rotation: turn * 0.7, scaleX: size, scaleY: size, alpha: 1 },
  { t: duration, rotation: turn, scaleX: size * 1.1, scaleY: size * 1.1, alpha: 0 },
];

const fly = (duration: number, index: number): SlotKey[] => {
  const angle = (index / 6) * Math.PI * 2;
  return [
    { t: 0, scaleX: 0, scaleY: 0, alpha: 0 },
    { t: duration * 0.2, x: Math.cos(angle) * 20, y: Math.sin(angle) * 20, scaleX: 1, scaleY: 1, alpha: 1 },
    {
      t: duration,
      x: Math.cos(angle) * 110,
      y: Math.sin(angle) * 110,
      rotation: 160,
      scaleX: 0.3,
      scaleY: 0.3,
      alpha: 0,
    },
  ];
};

const SPARKS = [0, 1, 2, 3, 4, 5];
/** Durations in ms: of an effect that plays once, and of one period of an endless effect. */
const ONCE = 900;
const LOOP = 2400;

const once: AnimationData = {
  duration: ONCE,
  times: 1,
  tracks: {
    rays: flash(ONCE, 60, 1, 40),
    core: flash(ONCE, 0, 1),
    circle: flash(ONCE, 0, 0.8, 90),
    light: flash(ONCE, 0, 1.6),
    bfht1: flash(ONCE, 0, 1),
    thbf: flash(ONCE, 0, 1),
    ...Object.fromEntries(SPARKS.map(i => [`spark${i}`, fly(ONCE, i)])),
  },
  events: [{ t: ONCE * 0.4, name: 'hit' }],
};

/** Slots for a talisman's picture, and from the fourth on for its faint reflections. Each effect uses some of them. */
const EMBLEM_PARTS = ['thbf2', 'bfth2', 'bfth3', 'thbf1', 'bfth1', 'bfht1', 'bfth4'];

/** Returns the endless light behind a talisman. */
function emblem(name: string): { pictures: Painters; file: SkeletonFile } {
  const glowing = { duration: LOOP, times: 0, tracks: { circle: turning(LOOP, 0.8), light: turning(LOOP, 1.4) } };
  const breathing = (low: number, high: number, alpha: number): SlotKey[] =>
    [low, high, low].map((size, index) => ({ t: (index * LOOP) / 2, scaleX: size, scaleY: size, alpha }));
  const pictures = Object.fromEntries(
    EMBLEM_PARTS.map((part, index) => [part, index < 3 ? breathing(1.15, 1.25, 1) : breathing(1.2, 1.5, 0.15)]),
  );
  const slots = [
    ...['circle', 'light'].map(part => ({ name: part, picture: part, blend: 'add' as const })),
    ...EMBLEM_PARTS.map(part => ({ name: part, picture: '' })),
  ];
  const animations = { bf: { ...glowing, tracks: { ...glowing.tracks, ...pictures } }, bf1: glowing, bf2: glowing };
  return { pictures: parts(name), file: { armatures: { mc: { slots, animations } } } };
}

/** Returns an effect of moving parts. `bf` plays once, `bf1` is behind a figure and `bf2` in front of it. */
export function skeleton(name: string): { pictures: Painters; file: SkeletonFile } {
  if (name.startsWith('bfxt_')) return emblem(name);
  if (name === 'lz_db_shuimian_01') return stream();
  const slots = [
    ...['rays', 'circle', 'core', 'light'].map(part => ({ name: part, picture: part, blend: 'add' as const })),
    // Slots for pictures of the caller.
    { name: 'bfht1', picture: 'spark' },
    { name: 'thbf', picture: 'spark' },
    ...SPARKS.map(i => ({ name: `spark${i}`, picture: 'spark', blend: 'add' as const })),
  ];
  const animations: Record<string, AnimationData> = {
    bf: once,
    bf1: { duration: LOOP, times: 0, tracks: { circle: turning(LOOP, 0.7), light: turning(LOOP, 1.2, -50) } },
    bf2: { duration: LOOP, times: 0, tracks: Object.fromEntries(SPARKS.map(i => [`spark${i}`, rising(i)])) },
  };
  return { pictures: parts(name), file: { armatures: { mc: { slots, animations } } } };
}

/** Returns the keys of a spark that rises around a figure. Each spark starts at its own time. */
function rising(index: number): SlotKey[] {
  const x = (index - 2.5) * 18;
  const peak = LOOP * (0.2 + index * 0.1);
  return [
    { t: 0, x, y: 0, scaleX: 0.5, scaleY: 0.5, alpha: 0 },
    { t: peak, x: x * 0.9, y: -60, scaleX: 1, scaleY: 1, alpha: 1 },
    { t: LOOP, x: x * 0.7, y: -130, rotation: 90, scaleX: 0.3, scaleY: 0.3, alpha: 0 },
  ];
}
