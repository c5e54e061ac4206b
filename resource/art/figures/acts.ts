import type { Pose } from './figures';
import { attackTypeOf, type Look } from './looks';
import type { AttackType } from './weapons';

/** An action, as the sequence of its poses. */
export interface Act {
  name: string;
  poses: Pose[];
  /** Index of the pose in which a blow lands, and the label of the event. */
  event?: [number, string];
}

/** Where the enemies stand: up the field for figures seen from behind, down the field, or to the right. */
export type Aim = 'u' | 'd' | 'r';

/** The body in the six poses of a blow: ready, drawn back, swinging, landed, following through, returning. */
const BODY: Pose[] = [
  { ticks: 1, stretch: -0.03 },
  { ticks: 4, stretch: -0.08, off: 0.4, wind: 0.2 },
  { ticks: 1, stretch: 0.07, legL: -0.3, legR: 0.3, wind: 0.8 },
  { ticks: 4, stretch: 0.02, legL: -0.45, legR: 0.45, wind: 1 },
  { ticks: 1, legL: -0.3, legR: 0.3, wind: 0.7 },
  { ticks: 1, wind: 0.3 },
];
/** Indices of the two poses in which the weapon leaves a trail. */
const SWING = 2;
const LANDED = 3;

/** How far the body moves towards the enemy in each pose, in pixels. */
const STEPS = [-2, -12, 8, 20, 16, 4];
const FORWARD: Record<Aim, [x: number, y: number]> = { u: [0, -1], d: [0, 1], r: [0.7, 0] };

interface Swing {
  arm: number[];
  tilt: number[];
  lean?: number[];
  reach?: number[];
}

/** Arm and weapon in the same six poses. The weapon crosses the place of the enemy. */
const SWINGS: Record<AttackType, Record<Aim, Swing>> = {
  cut: {
    u: {
      arm: [-0.6, -1.3, -2.2, -2.7, -2.7, -1],
      tilt: [0.7, 2, 0.9, -0.75, -1, -0.1],
      lean: [0.04, 0.14, 0, -0.14, -0.1, 0],
    },
    d: {
      arm: [-0.9, -2.5, -1.7, -0.5, -0.3, -0.3],
      tilt: [-0.3, -0.8, 1.2, 3.3, 3.7, 1.6],
      lean: [0, -0.12, 0.04, 0.16, 0.12, 0],
    },
    r: {
      arm: [-0.5, -1.9, -1.9, -1, -0.7, -0.3],
      tilt: [-0.5, -1.1, 0.5, 1.9, 2.2, 1],
      lean: [-0.1, -0.2, 0.1, 0.26, 0.22, 0.08],
    },
  },
  thrust: {
    u: {
      arm: [-0.3, -0.5, -1.2, -1.6, -1.5, -0.7],
      tilt: [0.1, 0.15, -0.2, -0.4, -0.36, 0],
      lean: [0.03, 0.1, -0.04, -0.1, -0.08, 0],
      reach: [-6, -34, 12, 34, 24, 0],
    },
    d: {
      arm: [-0.6, -1.5, -0.6, -0.2, -0.2, -0.3],
      tilt: [1.2, 2.9, 3.2, 3.4, 3.4, 1.6],
      lean: [0, -0.1, 0.04, 0.12, 0.08, 0],
      reach: [-4, -34, 8, 26, 18, 0],
    },
    r: {
      arm: [-0.2, 0.3, -0.7, -1.4, -1.3, -0.5],
      tilt: [0.9, 1.42, 1.5, 1.55, 1.55, 0.9],
      lean: [-0.08, -0.18, 0.12, 0.24, 0.2, 0.06],
      reach: [-6, -22, 0, 26, 18, 0],
    },
  },
  shot: {
    u: {
      arm: [-0.8, -1.8, -1.9, -1.9, -1.8, -0.6],
      tilt: [-0.6, -1.1, -1.15, -1.25, -1.2, -0.6],
      lean: [0, 0.08, 0.06, -0.06, -0.04, 0],
    },
    d: {
      arm: [-0.6, -0.8, -0.8, -0.8, -0.7, -0.4],
      tilt: [0.7, 1.45, 1.55, 1.57, 1.5, 0.7],
      lean: [0, -0.08, -0.06, 0.06, 0.04, 0],
    },
    r: {
      arm: [-0.8, -1.4, -1.5, -1.5, -1.4, -0.6],
      tilt: [0.2, 0.1, 0.06, 0, 0.04, 0.1],
      lean: [0, -0.08, -0.14, 0.04, 0.02, 0],
    },
  },
  magic: {
    u: {
      arm: [-0.5, -2.2, -2.4, -2, -1.9, -0.6],
      tilt: [0.1, 0.7, 0.4, 0.1, 0.1, 0.1],
      lean: [0, 0.08, 0, -0.1, -0.08, 0],
    },
    d: {
      arm: [-0.5, -2.6, -2.2, -1, -0.9, -0.5],
      tilt: [0.1, -0.2, 0.8, 2.3, 2.2, 0.6],
      lean: [0, -0.08, 0, 0.1, 0.08, 0],
    },
    r: {
      arm: [-0.4, -1, -2.3, -1.5, -1.2, -0.5],
      tilt: [0.1, -0.3, -0.4, 0.9, 0.7, 0.3],
      lean: [0, 0, 0, 0.12, 0.1, 0],
    },
  },
};

/** Returns the light effects of one pose, by kind of weapon. */
const LIGHT_EFFECTS: Record<AttackType, (pose: number, tilt: number[]) => Pose> = {
  cut: (pose, tilt) => (pose === SWING || pose === LANDED ? { swung: tilt[pose]! - tilt[pose - 1]! } : {}),
  thrust: pose => (pose === SWING || pose === LANDED ? { dart: pose === LANDED ? 1 : 0.6 } : {}),
  shot: pose => ({ pull: [0.3, 1, 1, 0, 0, 0][pose]! }),
  magic: pose => ({ charge: [0, 0.7, 1, 0.8, 0.3, 0][pose]! }),
};

/** Returns the six poses of a plain attack. */
function attackPoses(look: Look, aim: Aim): Pose[] {
  const attack = attackTypeOf(look);
  const { arm, tilt, lean = [], reach = [] } = SWINGS[attack][aim];
  const [right, down] = FORWARD[aim];
  return BODY.map((body, pose) => ({
    ...body,
    ...(attack === 'magic' && { off: [0.2, 1.5, 1.6, 1.1, 0.8, 0.2][pose]! }),
    arm: arm[pose]!,
    tilt: tilt[pose]!,
    lean: lean[pose] ?? 0,
    reach: reach[pose] ?? 0,
    side: STEPS[pose]! * right,
    bob: STEPS[pose]! * down,
    ...LIGHT_EFFECTS[attack](pose, tilt),
  }));
}

/** How high a general leaps before the blow of a skill, in pixels. */
const LEAP = 40;

/** Returns the poses of a skill: the general leaps, and strikes with a stronger light. */
function skillPoses([ready, drawn, swing, landed, follow, back]: Pose[]): Pose[] {
  const up = (pose: Pose, height: number): Pose => ({ ...pose, bob: (pose.bob ?? 0) - height });
  return [
    // Sprite sheets store equal pictures only once, so poses that the plain attack also has need no space.
    { ...ready, ticks: 2 },
    up({ ...drawn, ticks: 2 }, 24),
    up({ ...drawn, ticks: 5, stretch: 0.04, wind: 1.4, legL: 0.5, legR: -0.3 }, LEAP),
    up({ ...swing, great: true }, 16),
    { ...landed, ticks: 4, great: true },
    { ...follow, ticks: 1 },
    { ...back, ticks: 1 },
  ];
}
const SKILL_LANDED = 4;

const loop = (frames: number, make: (t: number) => Pose): Pose[] =>
  Array.from({ length: frames }, (_, i) => make((i / frames) * Math.PI * 2));

/** The pose of a general at the moment when a blow hits him. */
const HIT: Pose = { ticks: 2, lean: -0.16, arm: 0.5, off: 0.5, tilt: 0.6, stretch: -0.08, eyes: 'hurt', lit: true };

/** Returns all actions of a general. Their events mark the moments when a blow lands. */
export function actsOf(look: Look, aim: Aim = 'r'): Act[] {
  const blow = attackPoses(look, aim);
  return [
    {
      name: 'stand',
      poses: loop(6, t => ({
        bob: Math.sin(t) * 1.2,
        swell: Math.sin(t) * 0.015,
        arm: Math.sin(t) * 0.04,
        wind: 0.12 + Math.sin(t) * 0.12,
        eyes: t > 5 ? 'shut' : 'open',
      })),
    },
    {
      name: 'move',
      poses: loop(8, t => ({
        bob: -Math.abs(Math.sin(t)) * 5,
        legL: Math.sin(t) * 0.65,
        legR: -Math.sin(t) * 0.65,
        arm: Math.sin(t) * 0.2,
        tilt: 0.2 + Math.sin(t) * 0.06,
        off: -Math.sin(t) * 0.35,
        wind: 0.5 + Math.sin(t * 2) * 0.2,
        lean: 0.06,
      })),
    },
    { name: 'attack', poses: blow, event: [LANDED, '@attacked'] },
    { name: 'skill', poses: skillPoses(blow), event: [SKILL_LANDED, '@skill_attacked'] },
    {
      name: 'attacked',
      poses: [
        HIT,
        { ticks: 3, lean: -0.32, arm: 0.7, off: 0.8, tilt: 0.8, bob: 3, eyes: 'hurt' },
        { ticks: 1, lean: -0.12, arm: 0.3, tilt: 0.3, eyes: 'hurt' },
      ],
    },
    {
      name: 'die',
      poses: [
        HIT,
        { ticks: 1, lean: -1.1, side: 30, bob: -26, off: 1.6, eyes: 'hurt', bare: true },
        { ticks: 4, lean: -1.5, side: 64, bob: -24, off: 0.6, legL: -0.2, legR: 0.3, eyes: 'shut', bare: true },
      ],
    },
  ];
}
