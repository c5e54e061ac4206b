/*
 * Builds the squads, obstacles and fights of the slope as scenes in which `t` alone decides the
 * picture. `squad` and `roadObject` make scenes from a few parameters, and the latter puts the
 * origin on the ground where the object stands. `puffs`, `drawObject` and `whirl` paint around
 * that origin, so several clips can share them with another size or strength. The table at the end
 * ties the results to their clip names.
 */
import { type Context, icon, radial, random, TURN } from '../brush';
import { drawAt } from '../cityHalls';
import { general, type Pose } from '../figures/figures';
import type { Look } from '../figures/looks';
import { fillCircle, HIT_EFFECTS, sparks, type Tone } from './blows';
import type { Scene } from './scene';

/** Squads and obstacles of the slope. The game places them by the upper left corner of their frames. */

/** Scale of the figures, so that a soldier is 46 pixels high. */
const FIGURE_SCALE = 46 / 150;
const DUST: Tone = [226, 204, 160];
const FIRE: Tone = [255, 130, 44];
const GOLD: Tone = [255, 214, 110];

const friend: Look = { robe: '#3f8f6c', dark: '#1f5a44', trim: '#ffe39a', hat: 'helm', weapon: 'spear' };
const foe: Look = { robe: '#b8402c', dark: '#7a2418', trim: '#ffd98a', hat: 'helm', weapon: 'spear' };

/**
 * The legs swing against each other, and the absolute value lifts the body twice per period, once
 * for each step. All values repeat after `t` 1, so any offset can be added without breaking the
 * loop.
 */
const marching = (t: number): Pose => ({
  bob: -Math.abs(Math.sin(t * TURN)) * 6,
  legL: Math.sin(t * TURN) * 0.65,
  legR: -Math.sin(t * TURN) * 0.65,
  arm: Math.sin(t * TURN) * 0.16,
  off: -Math.sin(t * TURN) * 0.4,
});

/** A squad of three soldiers, one of them in front. */
const squad = (look: Look, x: number, back: boolean): Scene => ({
  area: [0, 0, 180, 130],
  frames: 8,
  fps: 9,
  draw(c, t) {
    c.fillStyle = 'rgba(40,28,14,.28)';
    c.beginPath();
    c.ellipse(x, 112, 34, 8, 0, 0, TURN);
    c.fill();
    // Later soldiers cover earlier ones, so the order runs from far to near. Seen from behind, the
    // leader is the farthest and comes first; seen from the front, he comes last. His larger scale
    // marks him in both cases.
    const order = back
      ? [
          [0, -9, 0.94],
          [-19, 2, 0.8],
          [19, 2, 0.8],
        ]
      : [
          [-19, -8, 0.8],
          [19, -8, 0.8],
          [0, 2, 0.94],
        ];
    // The offset of 0.3 per soldier keeps the squad out of step.
    for (const [index, [aside, down, scale]] of order.entries())
      drawAt(c, x + aside!, 112 + down!, c => general(c, look, marching(t + index * 0.3), back), FIGURE_SCALE * scale!);
  },
});

const puffs = (c: Context, t: number, r: number, tone: Tone, count: number): void => {
  // `count` is also the argument of `random`, so a different number of puffs may arrange all of
  // them anew.
  const next = random(count);
  for (let i = 0; i < count; i++) {
    const [angle, reach, size] = [next() * TURN, 0.3 + next() * 0.6, 0.2 + next() * 0.24];
    const [x, y] = [Math.cos(angle) * r * reach * (0.5 + t / 2), Math.sin(angle) * r * 0.6 * reach * (0.5 + t / 2)];
    // Begins at about 0.3, peaks near `t` 0.36 and is 0 from about 0.82, so the dust is gone
    // before the clip ends.
    const strength = Math.sin(Math.min(1, t * 1.1 + 0.1) * Math.PI);
    // A tone in a template string becomes its numbers joined by commas, such as 226,204,160.
    const fill = radial(c, x, y, r * size, [0, `rgba(${tone},${0.9 * strength})`], [1, `rgba(${tone},0)`]);
    fillCircle(c, x, y, r * size, fill);
  }
};

/** A fight: a cloud of dust with crossed swords. */
const clash: Scene = {
  area: [0, 0, 320, 230],
  frames: 14,
  fps: 14,
  draw: (c, t) =>
    drawAt(c, 160, 96, c => {
      puffs(c, t, 74, DUST, 22);
      const beat = Math.sin(t * TURN * 2);
      drawAt(c, 0, 0, c => {
        c.rotate(beat * 0.18);
        // The small power keeps the swords near full opacity for most of the fight: they start at
        // about 0.5 rather than 0.19.
        c.globalAlpha = Math.sin(Math.min(1, t + 0.06) * Math.PI) ** 0.4;
        icon(c, 'crossed-swords', -29, -29, 58, { fill: '#fff6dc', stroke: '#2a1a12', width: 34 });
      });
      // The sparks run through twice in one clip, in time with the two swings of the swords.
      sparks(c, (t * 2) % 1, 52, GOLD, 12);
    }),
};

/** An object on a road, in the middle of its frame. */
const roadObject = (frames: number, fps: number, draw: Scene['draw']): Scene => ({
  area: [0, 0, 390, 300],
  frames,
  fps,
  draw: (c, t) => drawAt(c, 195, 190, c => draw(c, t)),
});

/**
 * `lift` raises only the picture. The shadow stays on the ground, which makes a lifted object
 * appear to hop.
 */
const drawObject = (c: Context, name: string, size: number, fill: string, lift = 0): void => {
  c.fillStyle = 'rgba(40,28,14,.3)';
  c.beginPath();
  c.ellipse(0, 2, size * 0.44, size * 0.12, 0, 0, TURN);
  c.fill();
  icon(c, name, -size / 2, -size * 0.94 - lift, size, { fill, stroke: '#2a1a12', width: 36 });
};

const powder = roadObject(8, 8, (c, t) => {
  drawObject(c, 'barrel', 46, '#b0562e');
  drawAt(c, 2, -46, c => sparks(c, t, 15, FIRE, 9));
  fillCircle(c, 2, -46, 9, radial(c, 2, -46, 9, [0, 'rgba(255,240,180,.95)'], [1, 'rgba(255,140,40,0)']));
});

const whirl = (c: Context, t: number, size = 1, strength = 1): void => {
  c.lineCap = 'round';
  for (let ring = 0; ring < 9; ring++) {
    // Rings get wider with height, from radius 7 at the ground to about 36 at y -72, which forms a
    // funnel.
    const [y, r] = [-ring * 9 * size, (7 + ring * 3.6) * size];
    const sway = Math.sin(t * TURN + ring * 0.5) * 4;
    c.strokeStyle = `rgba(${ring % 2 ? '214,226,232' : '150,176,190'},${(0.95 - ring * 0.04) * strength})`;
    c.lineWidth = 5.5 * size;
    c.beginPath();
    // Each arc covers 4.6 of about 6.28 radians. The gap, shifted from ring to ring, makes the
    // rotation visible.
    c.ellipse(sway, y, r, r * 0.3, 0, t * TURN + ring, t * TURN + ring + 4.6);
    c.stroke();
  }
};

export const slopeClips: Record<string, Scene> = {
  q_nan_move_u: squad(friend, 85, true),
  q_nan_move_d: squad(foe, 90, false),
  jzcbp_mc_bhgr: clash,
  jzcbp_mc_zd_dj: powder,
  jzcbp_mc_ljf_s: roadObject(10, 14, (c, t) => whirl(c, t)),
  jzcbp_mc_xz: roadObject(10, 9, (c, t) => {
    fillCircle(c, 0, -22, 44, radial(c, 0, -22, 44, [0, 'rgba(255,222,120,.75)'], [1, 'rgba(255,222,120,0)']));
    // Half a sine period gives one hop of 5 pixels per loop, with the chest on the ground at both
    // ends.
    drawObject(c, 'locked-chest', 46, '#e0a02c', Math.abs(Math.sin(t * Math.PI)) * 5);
  }),
  jzcbp_mc_zd_bz: roadObject(12, 16, (c, t) =>
    drawAt(c, 0, -22, c => {
      puffs(c, t, 84, [90, 74, 62], 18);
      HIT_EFFECTS.burst(c, t, 88, FIRE);
    }),
  ),
  jzcbp_mc_ljf_b: roadObject(12, 14, (c, t) => whirl(c, t * 2, 1 + t * 0.8, 1 - t)),
  // Marks a gate from which a squad can start.
  jzcbp_mc_csz: {
    area: [0, 0, 200, 200],
    frames: 12,
    fps: 10,
    draw: (c, t) =>
      drawAt(c, 100, 100, c => {
        c.scale(1, 0.34);
        for (const phase of [0, 0.5]) {
          const life = (t + phase) % 1;
          // Each ring is invisible at both ends of its life, so its return from radius 54 to 14
          // does not show.
          c.strokeStyle = `rgba(255,226,130,${Math.sin(life * Math.PI) * 0.85})`;
          c.lineWidth = 6;
          c.beginPath();
          c.arc(0, 0, 14 + life * 40, 0, TURN);
          c.stroke();
        }
      }),
  },
};
