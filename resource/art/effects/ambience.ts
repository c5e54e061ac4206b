/*
 * Draws the small looping clips that bring the city to life, such as people, smoke, water and
 * birds, and gathers them with the scenes of the neighbouring modules in one table. A scene states
 * its area, frame count, speed and a function that draws the moment t. sceneFrames looks a name up
 * and renders one canvas per frame, with t running from 0 up to but not including 1. Motion is
 * therefore worked out from t alone, and most of it is periodic so that the last frame leads back
 * to the first. Scenes with scattered details restart a fixed random seed in each frame.
 */
import type { Canvas } from '@napi-rs/canvas';
import { boatScenes } from '../boats';
import { type Context, canvas, radial, random, TURN } from '../brush';
import { drawAt, SIDES } from '../cityHalls';
import { eventScenes } from '../events';
import { actsOf } from '../figures/acts';
import { general, type Pose } from '../figures/figures';
import { LOOKS, type Look } from '../figures/looks';
import { guideScenes } from '../guide';
import { battleScenes } from './battle';
import { diceScenes } from './dice';
import { farmScenes } from './farm';
import { idleScenes } from './idle';
import { kingbattleClips } from './kingbattle';
import { plainsScenes } from './plains';
import { type Scene, sine } from './scene';
import { skillScenes } from './skills';
import { slopeClips } from './slope';

// ---- people ----------------------------------------------------------------------------------------------------------

export const guard: Look = { robe: '#b8402c', dark: '#7a2418', trim: '#ffd98a', hat: 'helm', weapon: 'spear' };
export const farmer: Look = { robe: '#8a9a5c', dark: '#5f6c3c', trim: '#e2cda0', hat: 'scarf', weapon: 'gourd' };
export const scholar: Look = { robe: '#e9e0cc', dark: '#a89878', trim: '#5f7386', hat: 'scholar', weapon: 'fan' };
export const lady: Look = {
  robe: '#e58aa4',
  dark: '#a8506c',
  trim: '#fff0d8',
  hat: 'pins',
  weapon: 'fan',
  woman: true,
};

/**
 * Size is measured against a figure of 150 units, so 36 draws it at a scale of 0.24.
 */
export const person = (c: Context, x: number, y: number, size: number, look: Look, pose: Pose, back = false): void =>
  drawAt(c, x, y, c => general(c, look, pose, back), size / 150);

const idlePose = (t: number): Pose => ({ bob: sine(t) * 1.6, swell: sine(t) * 0.02, arm: sine(t) * 0.05 });

const walkingPose = (t: number): Pose => ({
  bob: -Math.abs(sine(t)) * 6,
  legL: sine(t) * 0.65,
  legR: -sine(t) * 0.65,
  arm: sine(t) * 0.18,
  off: -sine(t) * 0.4,
});

const walker = (look: Look, back = false): Scene => ({
  area: [-26, -56, 52, 62],
  frames: 8,
  fps: 9,
  // The figure steps on the spot, at the origin; the clip itself doesn't travel.
  draw: (c, t) => person(c, 0, 0, 36, look, walkingPose(t), back),
});

/** Soldiers in two rows who thrust their spears together. */
const drill: Scene = {
  area: [-10, -30, 120, 90],
  frames: 10,
  fps: 8,
  draw(c, t) {
    // Cutting off the negative half of the wave makes the soldiers stand at rest between thrusts.
    const thrust = Math.max(0, sine(t));
    for (const [row, y] of [22, 42].entries()) {
      for (const x of [24, 54]) {
        // The second row stands 7 further right and is drawn later, so it overlaps the first.
        person(c, x + row * 7, y, 34, guard, { arm: -thrust * 0.7, tilt: thrust * 0.8, bob: thrust * 3 });
      }
    }
  },
};

const gate: Scene = {
  area: [-110, -66, 220, 80],
  frames: 8,
  fps: 5,
  draw(c, t) {
    // Shifts each guard's phase by side, so that they don't breathe in step.
    for (const side of SIDES) person(c, side * 84, 6, 42, guard, idlePose(t + side * 0.2));
  },
};

/** Two generals who fight by turns on the arena's carpet. */
const duel: Scene = {
  area: [-66, -120, 150, 96],
  frames: 12,
  fps: 9,
  draw(c, t) {
    // Recovers the frame number from t; rounding guards against a fraction just below a whole
    // number. The 12 must equal the scene's frame count.
    const frame = Math.round(t * 12);
    for (const [index, name] of ['赵云', '吕布'].entries()) {
      const look = LOOKS[name]!;
      const poses = Object.fromEntries(actsOf(look).map(act => [act.name, act.poses]));
      // The first general attacks in frames 0 to 5, the second in 6 to 11. The other one flinches
      // in the fourth and fifth frame of each attack and otherwise stands still. The attack
      // therefore needs at least six poses.
      const mine = Math.floor(frame / 6) === index;
      const struck = frame % 6 === 3 || frame % 6 === 4;
      c.save();
      c.translate(9 + (index ? 30 : -30), -42);
      // Mirrors the second general so that the two face each other.
      c.scale(index ? -1 : 1, 1);
      person(c, 0, 0, 44, look, mine ? poses['attack']![frame % 6]! : struck ? poses['attacked']![0]! : {});
      c.restore();
    }
  },
};

/** Customers of the market. The origin is the building's upper left corner, as for most clips on buildings. */
const shoppers: Scene = {
  area: [60, 120, 110, 76],
  frames: 12,
  fps: 6,
  draw(c, t) {
    person(c, 96 + sine(t) * 5, 180, 34, lady, walkingPose(t * 2));
    person(c, 132 - sine(t) * 4, 184, 35, farmer, idlePose(t));
  },
};

// ---- fire and light --------------------------------------------------------------------------------------------------

const puff = (c: Context, x: number, y: number, r: number, color: string, alpha: number): void => {
  c.fillStyle = radial(c, x, y, r, [0, `rgba(${color},${alpha})`], [1, `rgba(${color},0)`]);
  c.fillRect(x - r, y - r, r * 2, r * 2);
};

/** Smoke over the chimney, and the glow of the fire below. */
const forge: Scene = {
  area: [0, 0, 214, 250],
  frames: 16,
  fps: 10,
  draw(c, t) {
    for (let i = 0; i < 6; i++) {
      // Six puffs are spread evenly over the loop. Each is transparent at both ends of its life,
      // which hides the jump from the top back to the chimney. Halfway up, a puff is at y = 53
      // with radius 16 and alpha 0.62.
      const life = (t + i / 6) % 1;
      const drift = Math.sin(life * 4 + i) * 7 + life * 16;
      puff(c, 155 + drift, 90 - life * 74, 8 + life * 16, '236,230,220', 0.62 * Math.sin(life * Math.PI));
    }
    puff(c, 55, 216, 30 + sine(t * 2) * 5, '255,170,60', 0.5 + sine(t * 3) * 0.14);
    const next = random(3);
    for (let i = 0; i < 7; i++) {
      const life = (t + next()) % 1;
      c.fillStyle = `rgba(255,214,120,${1 - life})`;
      c.fillRect(44 + next() * 24 + life * 6, 214 - life * 46, 2.4, 2.4);
    }
  },
};

/**
 * Returns a draw function, so the tavern can use it as its whole scene and the fireworks as a
 * first layer. The offset per spot keeps the lamps from flickering together; alpha stays between
 * 0.12 and 0.56.
 */
const lights =
  (spots: [number, number][], r = 24): Scene['draw'] =>
  (c, t) => {
    for (const [index, [x, y]] of spots.entries()) {
      puff(c, x, y, r, '255,190,90', 0.34 + sine(t, index * 0.27) * 0.22);
    }
  };

/** Fireworks over the hall of the day's events. */
const fireworks: Scene = {
  area: [0, -60, 210, 280],
  frames: 20,
  fps: 10,
  draw(c, t) {
    lights([25, 51, 159, 185].map(x => [x, 160]))(c, t);
    for (const [index, [x, y, color]] of (
      [
        [62, 2, '255,150,110'],
        [150, -18, '255,224,130'],
      ] as const
    ).entries()) {
      const life = (t + index / 2) % 1;
      // Leaves the sky dark for the last 30% of each burst, and keeps the alpha below from turning
      // negative. At life 0.35 the sparks are 24 out, have sunk by 4 and are half faded.
      if (life > 0.7) continue;
      const reach = 34 * Math.sqrt(life / 0.7);
      for (let i = 0; i < 12; i++) {
        const [dx, dy] = [Math.cos((i / 12) * TURN) * reach, Math.sin((i / 12) * TURN) * reach + life * 12];
        puff(c, x + dx, y + dy, 5, color, 1 - life / 0.7);
      }
    }
  },
};

const tavern: Scene = {
  area: [0, 120, 214, 110],
  frames: 12,
  fps: 6,
  draw: lights([33, 57, 157, 181].map(x => [x, 176])),
};

/** Gold that glitters beside the open chest. */
const glitter: Scene = {
  area: [120, 150, 90, 120],
  frames: 14,
  fps: 9,
  draw(c, t) {
    const next = random(8);
    for (let i = 0; i < 9; i++) {
      const life = (t + next()) % 1;
      const [x, y, r] = [142 + next() * 56, 262 - next() * 30 - life * 44, 5.5 * Math.sin(life * Math.PI)];
      c.fillStyle = '#fff6c0';
      c.beginPath();
      for (let point = 0; point < 8; point++) {
        // Alternating long and short reaches make a star with four points.
        const reach = point % 2 ? r * 0.28 : r;
        c.lineTo(x + Math.cos((point / 8) * TURN) * reach, y + Math.sin((point / 8) * TURN) * reach);
      }
      c.fill();
    }
  },
};

// ---- water -----------------------------------------------------------------------------------------------------------

/** Reflections on the moat, on both sides of the bridge. */
const shimmer: Scene = {
  area: [0, 0, 960, 170],
  frames: 8,
  fps: 5,
  draw(c, t) {
    const next = random(12);
    c.lineCap = 'round';
    c.lineWidth = 2.4;
    for (let i = 0; i < 90; i++) {
      // All four values are drawn before any reflection is skipped. Otherwise skipping one would
      // shift the random numbers of those after it, and they would jump about between frames.
      const [x, y, length, phase] = [next() * 940, 8 + next() * 150, 10 + next() * 24, next()];
      const strength = Math.max(0, sine(t, phase));
      // Keeps the strip from 414 to 560 free for the bridge. A reflection at 400 with length 20
      // would end at 420 and is left out; with length 12 it stays.
      if (!strength || (x + length > 414 && x < 560)) continue;
      c.strokeStyle = `rgba(240,255,250,${strength * 0.6})`;
      c.beginPath();
      c.moveTo(x, y);
      c.quadraticCurveTo(x + length / 2, y - 3, x + length, y);
      c.stroke();
    }
  },
};

/** Carp that swim in a circle. */
const shoal = (side: number, colors: string[]): Scene => ({
  area: side < 0 ? [-300, -10, 220, 110] : [80, -10, 220, 110],
  frames: 24,
  fps: 8,
  draw(c, t) {
    for (const [index, color] of colors.entries()) {
      // The side sets both the place of the circle and the direction of swimming. One loop is one
      // full turn, so the carp end where they began.
      const turn = (t * side + index / colors.length) * TURN;
      c.save();
      c.translate(side * 190 + Math.cos(turn) * (58 + index * 6), 46 + Math.sin(turn) * (20 + index * 3));
      // Points the fish along its path, using the direction of travel on an ellipse of about 60 by
      // 22. Swimming the other way round needs half a turn more.
      c.rotate(Math.atan2(Math.cos(turn) * 22, -Math.sin(turn) * 60) + (side < 0 ? Math.PI : 0));
      c.globalAlpha = 0.86;
      c.fillStyle = color;
      c.beginPath();
      c.ellipse(0, 0, 10, 4, 0, 0, TURN);
      // Starts a new outline for the tail, whose two tips swing together while its root stays on
      // the body.
      c.moveTo(-8, 0);
      c.lineTo(-16, -5 + sine(t * 6) * 2);
      c.lineTo(-16, 5 + sine(t * 6) * 2);
      c.fill();
      c.restore();
    }
  },
});

// ---- birds -----------------------------------------------------------------------------------------------------------

/** Draws a bird with beating wings. It flies to the left. */
function bird(c: Context, x: number, y: number, size: number, beat: number, color: string): void {
  // Positive lift raises the wings, since y grows downwards. With size 14 and beat 0.25 it is 9.8,
  // and the near wing's tip rises by 14.7.
  const lift = Math.sin(beat * TURN) * size * 0.7;
  c.strokeStyle = 'rgba(50,34,26,.85)';
  c.fillStyle = color;
  c.lineWidth = 1.4;
  c.beginPath();
  c.moveTo(x - size * 0.7, y + 1);
  c.quadraticCurveTo(x - size * 0.2, y - size * 0.22, x + size * 0.5, y);
  c.quadraticCurveTo(x - size * 0.1, y + size * 0.28, x - size * 0.7, y + 1);
  c.fill();
  c.stroke();
  // The far wing is shorter and drawn first, so the near one covers it.
  for (const far of [0.7, 1]) {
    c.beginPath();
    c.moveTo(x - size * 0.2, y);
    c.quadraticCurveTo(x, y - lift * far, x + size * 0.35 * far, y - lift * 1.5 * far);
    c.quadraticCurveTo(x + size * 0.3, y - lift * 0.4, x + size * 0.3, y);
    c.closePath();
    c.fill();
    c.stroke();
  }
}

/** Places of the birds in a flock, with the leader first. */
const WEDGE = [
  [-46, 0],
  [-18, -14],
  [-16, 15],
  [14, -25],
  [18, 27],
] as const;

const flock = (right: boolean, color: string): Scene => ({
  area: [-70, -45, 140, 90],
  frames: 10,
  fps: 12,
  draw(c, t) {
    c.scale(right ? -1 : 1, 1);
    // Each bird beats its wings a little ahead of the one before it in the list, so the flock
    // doesn't flap as one.
    for (const [index, [x, y]] of WEDGE.entries()) bird(c, x, y, 14, t + index * 0.18, color);
  },
});

/** A crane with a red crown and trailing legs. */
const crane: Scene = {
  area: [-60, -50, 120, 100],
  frames: 12,
  fps: 10,
  draw(c, t) {
    // Moves the origin to the area's upper left corner, so the crane's coordinates below run from
    // 0 to 120 and 0 to 100.
    c.translate(-60, -50);
    c.lineCap = 'round';
    c.strokeStyle = '#2a1a12';
    c.lineWidth = 2;
    c.beginPath();
    c.moveTo(70, 54);
    c.lineTo(104, 60);
    c.stroke();
    // The same curve twice, dark and wide, then light and narrow, leaves an outline of 1.1 on both
    // sides of the neck. The body comes afterwards and hides where neck and legs begin.
    for (const [width, color] of [
      [5.4, '#2a1a12'],
      [3.2, '#fffaf0'],
    ] as const) {
      c.lineWidth = width;
      c.strokeStyle = color;
      c.beginPath();
      c.moveTo(44, 52);
      c.quadraticCurveTo(28, 50, 16, 42);
      c.stroke();
    }
    bird(c, 58, 53, 30, t, '#fffaf0');
    c.fillStyle = '#d2331f';
    c.beginPath();
    c.arc(16, 40, 3, 0, TURN);
    c.fill();
    c.strokeStyle = '#c9862e';
    c.lineWidth = 2;
    c.beginPath();
    c.moveTo(13, 43);
    c.lineTo(5, 46);
    c.stroke();
  },
};

/** Sparks that run around an entrance to draw attention to it. */
const halo: Scene = {
  area: [-50, -50, 100, 100],
  frames: 16,
  fps: 12,
  draw(c, t) {
    c.strokeStyle = `rgba(255,224,130,${0.5 + sine(t) * 0.25})`;
    c.lineWidth = 3;
    c.beginPath();
    c.arc(0, 0, 37, 0, TURN);
    c.stroke();
    for (let i = 0; i < 22; i++) {
      // Even and odd sparks form two tails, half a circle apart. Each runs only half a circle per
      // loop and ends where the other began, so the repeat is seamless.
      const angle = (t / 2 + (i % 2) / 2 - Math.floor(i / 2) * 0.018) * TURN;
      puff(c, Math.cos(angle) * 37, Math.sin(angle) * 37, 9 - i * 0.3, '255,250,210', 0.9 - i * 0.035);
    }
  },
};

/**
 * Maps effect names to scenes. The spread tables come last, so a name that occurs twice takes the
 * later scene.
 */
const SCENES: Record<string, Scene> = {
  yuan_zheng_da_ting_shi_bing: drill,
  cheng_men_shi_bing: gate,
  bi_wu_chang_shi_bing: duel,
  zjm_img_hddt_tx: fireworks,
  zjm_img_tjp_tx: forge,
  zjm_img_jxg_tx: tavern,
  zjm_img_xus_tx: shoppers,
  zjm_mc_csz: glitter,
  zjm_mc_sm: shimmer,
  yuqun1: shoal(-1, ['#ff8a4a', '#fff4e0', '#e0452e', '#ffc04a']),
  yuqun2: shoal(1, ['#fff4e0', '#ff9a5a', '#ffc04a']),
  xiang_xia_bird: flock(false, '#f7f1e2'),
  xiang_xia_he: crane,
  xiang_shang_bird: flock(true, '#c9b79a'),
  gj_mc_zqtx: halo,
  zjm_mc_xingren1: walker(scholar),
  zjm_mc_xingren2: walker(farmer, true),
  zjm_mc_xingren3: walker(lady),
  ...battleScenes,
  ...skillScenes,
  ...idleScenes,
  ...guideScenes,
  ...eventScenes,
  ...farmScenes,
  ...plainsScenes,
  ...diceScenes,
  ...slopeClips,
  ...kingbattleClips,
  ...boatScenes,
};

/** Returns the frames of an effect that is drawn as a scene, or undefined for all other names. */
export function sceneFrames(name: string): { frames: Canvas[]; fps: number; x: number; y: number } | undefined {
  const scene = SCENES[name];
  if (!scene) return undefined;
  const [x, y, w, h] = scene.area;
  const frames = Array.from({ length: scene.frames }, (_, index) =>
    canvas(w, h, c => {
      // Areas may start at negative coordinates; this brings their corner to the canvas corner.
      // The caller gets x and y back to place the picture with the scene's origin where it
      // belongs.
      c.translate(-x, -y);
      scene.draw(c, index / scene.frames);
    }),
  );
  return { frames, fps: scene.fps, x, y };
}

export const sceneNames = Object.keys(SCENES);
