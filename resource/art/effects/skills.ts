/*
 * Paints the effects of skills and the dust of a fall, each as a function of `t` that runs once
 * from 0 to 1. `during` cuts `t` into overlapping stages such as approach, impact and fading, and
 * powers of its result make a movement start fast or slow. `light`, `groundRing` and `polygon`
 * paint the shapes, mostly added to what lies below them. The scenes at the end join these
 * functions to their areas, and some are drawn at half scale.
 */
import { type Context, icon, linear, radial, random, TURN } from '../brush';
import { rgba, type Tone, WHITE } from './blows';
import type { Scene } from './scene';

/** Colours of the kinds of skills, and of dust. */
const GOLD: Tone = [255, 200, 84];
const SKY: Tone = [96, 196, 255];
const FIRE: Tone = [255, 112, 36];
const LEAF: Tone = [112, 226, 96];
const VIOLET: Tone = [190, 104, 255];
const DUST: Tone = [206, 184, 140];

/**
 * Keeps progress within 0 and 1 outside a stage. The fractional powers below rely on it, because a
 * negative base would give NaN.
 */
const clamp = (value: number): number => Math.min(1, Math.max(0, value));
/** Returns the progress, from 0 to 1, of a movement between two moments. */
const during = (t: number, from: number, to: number): number => clamp((t - from) / (to - from));

function light(c: Context, x: number, y: number, r: number, tone: Tone, a = 1): void {
  c.fillStyle = radial(c, x, y, r, [0, rgba(WHITE, a)], [0.3, rgba(tone, a * 0.8)], [1, rgba(tone, 0)]);
  c.fillRect(x - r, y - r, r * 2, r * 2);
}

/** Draws a ring that lies on the ground. */
function groundRing(c: Context, x: number, y: number, r: number, width: number, tone: Tone, a: number): void {
  // Canvas ignores a line width of 0 and would keep the previous one, so a ring that has shrunk to
  // nothing still gets a thin line.
  c.lineWidth = Math.max(0.5, width);
  c.strokeStyle = rgba(tone, a);
  c.beginPath();
  c.ellipse(x, y, r, r * 0.36, 0, 0, TURN);
  c.stroke();
}

function polygon(c: Context, fill: Context['fillStyle'], ...points: [x: number, y: number][]): void {
  c.fillStyle = fill;
  c.beginPath();
  // On an empty path the first `lineTo` only sets the starting point, and `fill` closes the
  // outline by itself.
  for (const [x, y] of points) c.lineTo(x, y);
  c.fill();
}

/** Skills with one target: a blade of light comes down on it, and the ground bursts. */
const single: Scene['draw'] = (c, t) => {
  const gone = during(t, 0.45, 1);
  // The tip drops from -230 to the ground at 0 by `t` 0.12; at 0.06 it is at -115. The blade then
  // stands until 0.45 and narrows to nothing.
  const tip = -230 + 230 * during(t, 0, 0.12);
  const width = 30 * (1 - gone) ** 1.5;
  c.globalCompositeOperation = 'lighter';
  polygon(
    c,
    linear(c, 0, -330, 0, 0, [0, rgba(GOLD, 0)], [1, rgba(GOLD, 0.8)]),
    [-width * 1.9, -330],
    [width * 1.9, -330],
    [0, tip],
  );
  polygon(
    c,
    linear(c, 0, -330, 0, 0, [0, rgba(WHITE, 0)], [0.6, rgba(WHITE, 1)]),
    [-width, -330],
    [width, -330],
    [0, tip],
  );
  // The burst begins just before the tip lands. Until then only the blade is visible.
  if (t < 0.1) return;
  const burst = during(t, 0.1, 1);
  light(c, 0, -14, 100 * (1 - burst * 0.5), GOLD, 1 - burst);
  groundRing(c, 0, 0, 30 + 76 * burst ** 0.5, 12 * (1 - burst), GOLD, 1.2 - burst);
  groundRing(c, 0, 0, 16 + 54 * burst ** 0.5, 5 * (1 - burst), WHITE, 1.2 - burst);
  const next = random(11);
  for (let i = 0; i < 14; i++) {
    // Angles between 1.05 and 1.95 half turns point upwards, since y grows downwards.
    const angle = Math.PI * (1.05 + 0.9 * next());
    const distance = (34 + 90 * next()) * burst ** 0.6;
    // The last term pulls the shards down again. One thrown straight up with a reach of 79 is at y
    // -50 when `burst` is 0.5 and at -33 when it is 1.
    const [x, y] = [Math.cos(angle) * distance, Math.sin(angle) * distance * 1.3 + 70 * burst ** 2];
    const size = (4 + next() * 6) * (1 - burst);
    polygon(c, rgba(i % 3 ? GOLD : WHITE, 1), [x - size, y], [x, y - size * 1.8], [x + size, y], [x, y + size]);
  }
};

/** Skills against a row: a crescent of wind sweeps over it from left to right. */
const sweep: Scene['draw'] = (c, t) => {
  // The head starts fast and arrives at `t` 0.4, while the tail waits until 0.22 and arrives at
  // 0.95. The crescent therefore stretches first and then shrinks towards the right: at 0.22 it
  // reaches from -270 to about 85.
  const head = -270 + 540 * during(t, 0, 0.4) ** 0.7;
  const tail = -270 + 540 * during(t, 0.22, 0.95);
  const faded = 1 - during(t, 0.5, 1);
  c.globalCompositeOperation = 'lighter';
  for (const [high, low, tone, a] of [
    [118, 10, SKY, 0.75],
    [92, 42, WHITE, 0.95],
  ] as const) {
    const middle = (head + tail) / 2;
    c.fillStyle = linear(
      c,
      tail,
      0,
      head,
      0,
      [0, rgba(tone, 0)],
      [0.7, rgba(tone, a * faded)],
      [1, rgba(tone, a * faded)],
    );
    c.beginPath();
    c.moveTo(tail, -10);
    // Both curves join the same two ends. `high` bends the lower edge, with its control point at y
    // 81 for blue and 72 for white, and `low` the upper one, at -10.5 and 0.7. So the white
    // crescent lies within the blue one.
    c.quadraticCurveTo(middle + 40, 40 + high * 0.35, head + 14, -46);
    c.quadraticCurveTo(middle + 30, 40 + low * 0.35 - 54, tail, -10);
    c.fill();
  }
  light(c, head, -40, 66, SKY, t < 0.5 ? Math.min(0.9, t * 10) : 0);
  const next = random(5);
  for (let i = 0; i < 26; i++) {
    const x = -250 + 500 * next();
    // Streaks start from left to right, in the wake of the head: at `t` 0.014 for x -250 and at
    // 0.37 for x 250.
    const life = during(t, (x + 270) / 1400, (x + 270) / 1400 + 0.5);
    const y = 12 - next() * 50 - life * (30 + next() * 60);
    // Skips streaks that have not begun or are over. This must come after the calls of `next`, or
    // the streaks that follow would take other numbers and jump between frames.
    if (!life || life === 1) continue;
    c.strokeStyle = rgba(i % 2 ? SKY : WHITE, 1 - life);
    c.lineWidth = 4 * (1 - life) + 1;
    c.beginPath();
    c.moveTo(x, y);
    c.lineTo(x + 34 * (1 - life), y - 12);
    c.stroke();
  }
};

/** Places at which fire falls on a squad, each with the moment of its impact. */
const FALLS = [
  [-170, 0, 0.12],
  [0, 10, 0.16],
  [170, -4, 0.2],
  [-235, -150, 0.24],
  [-70, -160, 0.28],
  [95, -146, 0.32],
  [-100, -60, 0.36],
  [100, -70, 0.4],
  [230, -90, 0.44],
] as const;

/** Skills against a whole squad: fire rains on it. */
const rain: Scene['draw'] = (c, t) => {
  c.globalCompositeOperation = 'lighter';
  for (const [x, y, impact] of FALLS) {
    // A fall takes 0.16 of the clip. The first impact is at 0.12, so that fireball is already a
    // quarter of the way down in the first frame.
    const fall = during(t, impact - 0.16, impact);
    if (fall > 0 && fall < 1) {
      // The path comes from 110 to the left and 280 above. The tail of the fireball points back
      // along nearly the same slope, so a change of one needs a change of the other.
      const [left, top] = [x - 110 * (1 - fall), y - 280 * (1 - fall)];
      polygon(
        c,
        linear(c, left, top, left - 60, top - 150, [0, rgba(FIRE, 0.9)], [1, rgba(FIRE, 0)]),
        [left - 20, top + 7],
        [left - 62, top - 156],
        [left + 20, top - 7],
      );
      light(c, left, top, 48, FIRE);
    }
    // The last impact, at 0.44, burns out at 0.99. A later one would be cut off by the end of the
    // clip.
    const burst = during(t, impact, impact + 0.55);
    if (!burst || burst === 1) continue;
    light(c, x, y - 16, 62 + 50 * burst, FIRE, (1 - burst) * 0.95);
    groundRing(c, x, y, 20 + 66 * burst ** 0.5, 9 * (1 - burst), FIRE, 1 - burst);
    for (const side of [-1, -0.3, 0.4, 1]) {
      const distance = 70 * burst ** 0.6;
      light(
        c,
        x + side * distance,
        y - distance * (1.3 - Math.abs(side)) + 60 * burst ** 2,
        11 * (1 - burst) + 1,
        FIRE,
      );
    }
  }
};

/** Healing: a lotus of light opens under the target, and crosses rise from it. */
const cure: Scene['draw'] = (c, t) => {
  // Starts at a quarter of full strength, so that the first frame is not empty, and reaches 0 at
  // about `t` 0.88.
  const strength = Math.sin(clamp(t * 1.05 + 0.08) * Math.PI);
  c.globalCompositeOperation = 'lighter';
  light(c, 0, -50, 74, LEAF, 0.5 * strength);
  for (const [x, width, high] of [
    [-44, 5, 96],
    [-29, 12, 140],
    [-8, 7, 168],
    [8, 15, 150],
    [30, 8, 160],
    [42, 5, 110],
  ] as const) {
    c.fillStyle = linear(c, 0, 6, 0, -high, [0, rgba(LEAF, 0.8 * strength)], [1, rgba(LEAF, 0)]);
    // The outer pillars end a little higher, at y 1.6 for x -44 against 5.2 for x -8, which
    // follows the round of the ground.
    c.fillRect(x, -high, width, high + 6 - Math.abs(x) * 0.1);
  }
  // From here on shapes cover each other instead of adding up, which keeps the colours of petals
  // and crosses distinct.
  c.globalCompositeOperation = 'source-over';
  c.save();
  // The flattening comes before the rotation, so the petals turn within the plane of the ground.
  // In the other order the flattened flower itself would tilt.
  c.scale(1, 0.42);
  c.rotate(t * 0.8);
  const open = during(t, 0, 0.35) ** 0.6;
  for (let i = 0; i < 10; i++) {
    c.rotate(TURN / 10);
    c.fillStyle = rgba(i % 2 ? LEAF : WHITE, strength * 0.9);
    c.beginPath();
    c.moveTo(14, 0);
    c.quadraticCurveTo(40 * open + 10, -18, 66 * open + 8, 0);
    c.quadraticCurveTo(40 * open + 10, 18, 14, 0);
    c.fill();
  }
  c.restore();
  const next = random(9);
  for (let i = 0; i < 9; i++) {
    // Each cross waits for up to a third of the clip. The one with the longest delay finishes just
    // at the end.
    const life = clamp(t * 1.5 - next() * 0.5);
    // Multiples of 4 modulo 9 hit each of the nine columns once, from -48 to 48, and keep
    // successive crosses apart: the first three are at -48, 0 and 48.
    const x = (((i * 4) % 9) - 4) * 12 + Math.sin(life * 6 + i) * 6;
    c.globalAlpha = Math.sin(life * Math.PI);
    const size = 18 + next() * 12;
    icon(c, 'health-normal', x - size / 2, -8 - life * 140, size, { fill: '#f4ffe6', stroke: '#3f9a2c', width: 60 });
  }
};

/** Control: rings of violet light close around the target, and a paper charm sticks to it. */
const seal: Scene['draw'] = (c, t) => {
  const closed = during(t, 0, 0.4) ** 0.5;
  const faded = 1 - during(t, 0.7, 1);
  // Draws one half of both rings. Angles from 0 to half a turn are the lower half, which is the
  // nearer one, and it is drawn last to lie on top.
  const ring = (near: boolean) => {
    for (const [y, turn] of [
      [-46, 0.3],
      [-72, -0.3],
    ] as const) {
      c.save();
      c.translate(0, y);
      c.rotate(turn * closed);
      for (const [width, tone] of [
        [9, VIOLET],
        [3.5, WHITE],
      ] as const) {
        c.lineWidth = width;
        c.strokeStyle = rgba(tone, faded);
        c.beginPath();
        c.ellipse(0, 0, 106 - 62 * closed, (106 - 62 * closed) * 0.3, 0, near ? 0 : Math.PI, near ? Math.PI : TURN);
        c.stroke();
      }
      c.restore();
    }
  };
  ring(false);
  ring(true);
  if (t < 0.3) return;
  const stuck = during(t, 0.3, 0.45);
  light(c, 0, -62, 84 * (1 - during(t, 0.45, 0.8)) + 1, VIOLET, 0.9 * faded);
  c.save();
  c.translate(0, -62);
  // The charm shrinks from 1.9 times its size onto the target and is opaque halfway through that,
  // at `t` 0.375.
  c.scale(1.9 - 0.9 * stuck, 1.9 - 0.9 * stuck);
  c.rotate(-0.08);
  c.globalAlpha = Math.min(stuck * 2, faded);
  c.fillStyle = '#ffdf6a';
  c.strokeStyle = '#6a3a10';
  c.lineWidth = 2.5;
  c.beginPath();
  c.roundRect(-15, -29, 30, 58, 2);
  c.fill();
  c.stroke();
  c.strokeStyle = '#c42414';
  c.lineWidth = 3.4;
  // All the lines form one path with a single stroke, so their crossings do not get darker while
  // the charm is translucent.
  c.beginPath();
  for (const [x, y, toX, toY] of [
    [-8, -20, 8, -20],
    [0, -24, 0, 20],
    [-8, -8, 8, -8],
    [-8, 4, 8, 4],
    [-8, 4, -8, 16],
    [8, 4, 8, 16],
  ] as const) {
    c.moveTo(x, y);
    c.lineTo(toX, toY);
  }
  c.stroke();
  c.restore();
};

/** The dust that a falling fighter raises. */
const dust: Scene['draw'] = (c, t) => {
  const next = random(4);
  for (let i = 0; i < 15; i++) {
    const side = next() * 2 - 1;
    // The square root lets the dust shoot outwards and then slow down, while each puff grows from
    // 0.5 to 1.3 times its size.
    const distance = side * (24 + 62 * t ** 0.5);
    const r = (12 + next() * 14) * (0.5 + t * 0.8);
    const y = -8 - next() * 16 - t * 14 * next();
    c.fillStyle = radial(
      c,
      distance,
      y,
      r,
      [0, rgba(DUST, 0.85 * (1 - t))],
      [0.6, rgba(DUST, 0.6 * (1 - t))],
      [1, rgba(DUST, 0)],
    );
    c.fillRect(distance - r, y - r, r * 2, r * 2);
  }
};

/** Returns a scene drawn at half its size. Soft light can be shown at double scale without a visible loss. */
const halfSize = ({ area: [x, y, w, h], draw, ...scene }: Scene): Scene => ({
  ...scene,
  area: [x / 2, y / 2, w / 2, h / 2],
  // The inner `draw` is the one taken from the given scene, not this method. It keeps its
  // full-size coordinates, and the halved area matches the scale: 240 by 380 becomes 120 by 190.
  draw(c, t) {
    c.scale(0.5, 0.5);
    draw(c, t);
  },
});

/** Effects of skills and of death. */
export const skillScenes: Record<string, Scene> = {
  zd_mc_jn_dan: halfSize({ area: [-120, -330, 240, 380], frames: 12, fps: 24, draw: single }),
  zd_mc_jn_pai: halfSize({ area: [-310, -130, 620, 200], frames: 12, fps: 24, draw: sweep }),
  zd_mc_jn_quan: halfSize({ area: [-340, -420, 680, 520], frames: 14, fps: 18, draw: rain }),
  zd_mc_jn_liao: { area: [-76, -176, 152, 210], frames: 12, fps: 18, draw: cure },
  zd_mc_jn_kong: { area: [-112, -140, 224, 150], frames: 14, fps: 20, draw: seal },
  zd_mc_yanchen: { area: [-116, -60, 232, 84], frames: 9, fps: 18, draw: dust },
};
