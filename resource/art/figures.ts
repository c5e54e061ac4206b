import { type Context, fade, hasIcon, icon } from './brush';
import type { Look } from './looks';

const INK = '#24150d';
const SKIN = '#f4cba2';

/** Angles in radians, distances in pixels; 0 is standing still. */
export interface Pose {
  /** Up and down. */
  bob?: number;
  lean?: number;
  legL?: number;
  legR?: number;
  /** The arm with the weapon, and the other one. */
  arm?: number;
  off?: number;
  /** Breath: how much wider the body is. */
  swell?: number;
  eyes?: 'open' | 'shut' | 'hurt';
}

function part(c: Context, fill: string | ReturnType<typeof fade>, trace: () => void, width = 3): void {
  c.beginPath();
  trace();
  c.closePath();
  c.fillStyle = fill;
  c.fill();
  c.lineWidth = width;
  c.lineJoin = 'round';
  c.strokeStyle = INK;
  c.stroke();
}

const shade = (c: Context, y0: number, y1: number, a: string, b: string) => fade(c, 0, y0, 0, y1, [0, a], [1, b]);

/** A general, feet on the origin, some 150 pixels high. */
export function general(c: Context, look: Look, pose: Pose = {}, back = false): void {
  const { bob = 0, lean = 0, legL = 0, legR = 0, arm = 0, off = 0, swell = 0 } = pose;
  const { robe, dark, trim, skin = SKIN } = look;
  c.save();
  c.translate(0, bob);
  c.rotate(lean);
  for (const [x, angle] of [
    [-11, legL],
    [11, legR],
  ] as const) {
    c.save();
    c.translate(x, -26);
    c.rotate(angle);
    part(c, '#3a2a22', () => c.roundRect(-7, 0, 14, 20, 4));
    part(c, dark, () => c.roundRect(-9, 14, 20, 11, 5));
    c.restore();
  }
  const weaponArm = () => {
    c.save();
    c.translate(25, -66);
    c.rotate(arm);
    c.save();
    c.translate(5, 27);
    c.rotate(-0.5);
    const size = look.woman ? 66 : 82;
    icon(c, hasIcon(look.weapon) ? look.weapon : 'broadsword', -size / 2, -size * 0.58, size, {
      fill: shade(c, 0, 512, '#fffdf2', '#b9b2a2'),
      stroke: INK,
      width: 34,
    });
    c.restore();
    part(c, shade(c, 0, 24, robe, dark), () => c.roundRect(-8, -4, 16, 28, 8));
    part(c, skin, () => c.arc(0, 26, 6.5, 0, 7));
    c.restore();
  };
  if (back) weaponArm();
  c.save();
  c.scale(1 + swell, 1);
  body(c, look, back);
  c.restore();
  for (const side of [-1, 1])
    part(c, shade(c, -84, -62, trim, dark), () => c.ellipse(side * 24, -73, 12, 9, side * 0.4, 0, 7), 2.5);
  c.save();
  c.translate(-25, -66);
  c.rotate(0.25 - arm * 0.3 + off);
  part(c, shade(c, 0, 24, robe, dark), () => c.roundRect(-8, -4, 16, 26, 8));
  part(c, skin, () => c.arc(0, 24, 6.5, 0, 7));
  c.restore();
  c.save();
  c.translate(0, -80);
  c.rotate(-lean * 0.6);
  head(c, look, back, pose.eyes);
  c.restore();
  if (!back) weaponArm();
  c.restore();
}

function body(c: Context, { robe, dark, trim }: Look, back: boolean): void {
  part(c, dark, () => {
    c.moveTo(-24, -74);
    c.quadraticCurveTo(-46, -40, -36, -12);
    c.lineTo(36, -12);
    c.quadraticCurveTo(46, -40, 24, -74);
  });
  part(c, shade(c, -78, -16, robe, dark), () => {
    c.moveTo(-22, -78);
    c.quadraticCurveTo(-30, -40, -27, -18);
    c.quadraticCurveTo(0, -10, 27, -18);
    c.quadraticCurveTo(30, -40, 22, -78);
  });
  if (back) {
    part(c, shade(c, -80, -10, robe, dark), () => {
      c.moveTo(-24, -76);
      c.quadraticCurveTo(-38, -36, -32, -8);
      c.quadraticCurveTo(0, -2, 32, -8);
      c.quadraticCurveTo(38, -36, 24, -76);
    });
    return;
  }
  part(
    c,
    trim,
    () => {
      c.moveTo(-9, -78);
      c.lineTo(0, -56);
      c.lineTo(9, -78);
    },
    2,
  );
  part(c, trim, () => c.roundRect(-27, -46, 54, 9, 3), 2);
  part(c, '#f6e7b8', () => c.arc(0, -41.5, 6, 0, 7), 2);
  c.strokeStyle = trim;
  c.lineWidth = 2;
  for (const x of [-14, 0, 14]) {
    c.beginPath();
    c.moveTo(x, -34);
    c.lineTo(x * 1.15, -17);
    c.stroke();
  }
}

export function head(c: Context, look: Look, back = false, eyes: Pose['eyes'] = 'open'): void {
  const { skin = SKIN, hair = '#2a1a14', beard } = look;
  if (look.woman) {
    for (const side of [-1, 1]) part(c, hair, () => c.ellipse(side * 26, -6, 9, 24, side * -0.18, 0, 7), 2.5);
    part(c, hair, () => c.ellipse(0, -27, 32, 29, 0, 0, 7), 2.5);
  }
  part(c, back ? hair : skin, () => c.ellipse(0, -24, 28, 26, 0, 0, 7));
  if (!back) {
    if (look.hat !== 'bald') {
      part(
        c,
        hair,
        () => {
          c.moveTo(-28, -24);
          c.quadraticCurveTo(-30, -54, 0, -52);
          c.quadraticCurveTo(30, -54, 28, -24);
          c.quadraticCurveTo(18, -41, 0, -39);
          c.quadraticCurveTo(-18, -41, -28, -24);
        },
        2,
      );
    }
    face(c, look, eyes);
    if (beard) {
      const length = look.long ? 48 : 26;
      part(
        c,
        beard,
        () => {
          c.moveTo(-15, -11);
          c.quadraticCurveTo(0, -4, 15, -11);
          c.quadraticCurveTo(13, length / 2, 0, length);
          c.quadraticCurveTo(-13, length / 2, -15, -11);
        },
        2,
      );
    }
  }
  hat(c, look);
}

function face(c: Context, { woman, beard }: Look, eyes: Pose['eyes']): void {
  for (const side of [-1, 1]) {
    c.strokeStyle = INK;
    c.lineWidth = 3;
    c.lineCap = 'round';
    if (eyes === 'open') {
      c.fillStyle = INK;
      c.beginPath();
      c.ellipse(side * 10, -21, 3.6, 5.2, 0, 0, 7);
      c.fill();
      c.fillStyle = '#fff';
      c.beginPath();
      c.arc(side * 10 + 1.2, -23, 1.4, 0, 7);
      c.fill();
      if (woman) {
        c.beginPath();
        c.moveTo(side * 13, -24);
        c.lineTo(side * 17, -26);
        c.stroke();
      }
    } else {
      c.beginPath();
      c.moveTo(side * 6, eyes === 'hurt' ? -24 : -21);
      c.lineTo(side * 14, eyes === 'hurt' ? -18 : -21);
      c.stroke();
    }
    c.lineWidth = woman ? 1.8 : 3;
    c.beginPath();
    c.moveTo(side * 5, -30);
    c.lineTo(side * 17, woman ? -32 : -34);
    c.stroke();
    c.fillStyle = woman ? 'rgba(232,90,110,.4)' : 'rgba(220,90,60,.26)';
    c.beginPath();
    c.arc(side * 17, -13, 5, 0, 7);
    c.fill();
  }
  if (beard) return;
  c.strokeStyle = woman ? '#c22d3c' : '#9c3b2a';
  c.lineWidth = 2.5;
  c.beginPath();
  c.arc(0, -13, 4, 0.3, 2.8);
  c.stroke();
}

function hat(c: Context, { hat: kind, robe, dark, trim, hair = '#2a1a14' }: Look): void {
  const dome = () => {
    c.moveTo(-30, -32);
    c.quadraticCurveTo(-26, -62, 0, -62);
    c.quadraticCurveTo(26, -62, 30, -32);
    c.quadraticCurveTo(0, -42, -30, -32);
  };
  const feather = (side: number, length: number, color: string) =>
    part(
      c,
      color,
      () => {
        c.moveTo(side * 3, -60);
        c.quadraticCurveTo(side * 18, -70 - length * 0.6, side * (10 + length * 0.6), -64 - length);
        c.quadraticCurveTo(side * 6, -70 - length * 0.4, side * -4, -60);
      },
      2.5,
    );
  if (kind === 'helm') {
    part(c, shade(c, -66, -34, trim, dark), dome);
    feather(1, 22, '#c22d1c');
    part(c, '#f6e7b8', () => c.arc(0, -46, 4, 0, 7), 2);
  }
  if (kind === 'plume') {
    feather(-1, 52, '#c9302a');
    feather(1, 52, '#c9302a');
    part(c, shade(c, -66, -34, trim, dark), dome);
    part(
      c,
      '#ffe9a8',
      () => {
        c.moveTo(-8, -42);
        c.lineTo(0, -62);
        c.lineTo(8, -42);
      },
      2,
    );
  }
  if (kind === 'scarf' || kind === 'hood') {
    part(c, kind === 'scarf' ? robe : dark, () => {
      c.moveTo(-29, -34);
      c.quadraticCurveTo(0, -58, 29, -34);
      c.quadraticCurveTo(26, -68, 0, -68);
      c.quadraticCurveTo(-26, -68, -29, -34);
    });
    part(c, trim, () => c.roundRect(-27, -43, 54, 7, 3), 2);
  }
  if (kind === 'scholar') {
    part(c, '#efe9d8', () => c.roundRect(-19, -78, 38, 36, 6));
    part(c, trim, () => c.roundRect(-23, -48, 46, 8, 3), 2);
    c.strokeStyle = 'rgba(60,40,20,.35)';
    c.lineWidth = 2;
    for (const x of [-7, 7]) {
      c.beginPath();
      c.moveTo(x, -75);
      c.lineTo(x, -50);
      c.stroke();
    }
  }
  if (kind === 'crown') {
    part(c, hair, () => c.arc(0, -54, 11, 0, 7), 2.5);
    part(
      c,
      shade(c, -80, -48, '#ffe9a8', '#c78a24'),
      () => {
        c.moveTo(-16, -48);
        c.lineTo(-20, -72);
        c.lineTo(-7, -62);
        c.lineTo(0, -80);
        c.lineTo(7, -62);
        c.lineTo(20, -72);
        c.lineTo(16, -48);
      },
      2.5,
    );
    part(c, '#c22d1c', () => c.arc(0, -58, 4, 0, 7), 1.5);
  }
  if (kind === 'pins') {
    for (const side of [-1, 1]) {
      part(c, hair, () => c.arc(side * 15, -53, 10, 0, 7), 2.5);
      part(c, trim, () => c.arc(side * 24, -46, 4, 0, 7), 1.5);
    }
    part(c, '#ffd45e', () => c.arc(0, -57, 5.5, 0, 7), 2);
  }
  if (kind === 'bald') part(c, dark, () => c.roundRect(-29, -40, 58, 7, 3), 2);
}

/** One action as poses over its frames. */
export interface Act {
  name: string;
  poses: Pose[];
  /** Frame that carries a mark, and the mark. */
  event?: [number, string];
}

const wave = (frames: number, make: (t: number) => Pose): Pose[] =>
  Array.from({ length: frames }, (_, i) => make((i / frames) * Math.PI * 2));

/** What every figure can do; the marks are the moments in which a blow lands. */
export const ACTS: Act[] = [
  {
    name: 'stand',
    poses: wave(6, t => ({
      bob: Math.sin(t) * 1.2,
      swell: Math.sin(t) * 0.015,
      arm: Math.sin(t) * 0.04,
      eyes: t > 5 ? 'shut' : 'open',
    })),
  },
  {
    name: 'move',
    poses: wave(8, t => ({
      bob: -Math.abs(Math.sin(t)) * 5,
      legL: Math.sin(t) * 0.65,
      legR: -Math.sin(t) * 0.65,
      arm: Math.sin(t) * 0.25,
      off: -Math.sin(t) * 0.35,
      lean: 0.06,
    })),
  },
  {
    name: 'attack',
    poses: [
      { lean: -0.12, arm: 0.5, off: 0.3, bob: 1 },
      { lean: -0.2, arm: 1, off: 0.5, bob: 2 },
      { lean: 0.12, arm: -0.9, legL: -0.3, legR: 0.3 },
      { lean: 0.26, arm: -1.7, legL: -0.4, legR: 0.4, bob: 3 },
      { lean: 0.22, arm: -1.5, legL: -0.3, legR: 0.35, bob: 2 },
      { lean: 0.08, arm: -0.6 },
    ],
    event: [3, '@attacked'],
  },
  {
    name: 'skill',
    poses: [
      { bob: 3, swell: 0.03, arm: 0.4, eyes: 'shut' },
      { bob: 4, swell: 0.05, arm: 0.7, eyes: 'shut' },
      { bob: -14, lean: -0.1, arm: 2.3, off: -1.6 },
      { bob: -20, lean: -0.05, arm: 2.7, off: -2 },
      { bob: -10, lean: 0.2, arm: -0.8, legL: -0.4, legR: 0.5 },
      { bob: 3, lean: 0.32, arm: -1.9, legL: -0.5, legR: 0.5 },
      { bob: 2, lean: 0.28, arm: -1.7, legL: -0.4, legR: 0.4 },
      { lean: 0.08, arm: -0.5 },
    ],
    event: [5, '@skill_attacked'],
  },
  {
    name: 'attacked',
    poses: [
      { lean: -0.25, arm: 0.6, bob: 2, eyes: 'hurt' },
      { lean: -0.32, arm: 0.8, bob: 3, eyes: 'hurt' },
      { lean: -0.12, arm: 0.3, eyes: 'hurt' },
    ],
  },
  {
    name: 'die',
    poses: [
      { lean: -0.4, arm: 0.8, eyes: 'hurt', bob: 2 },
      { lean: -0.9, arm: 1.2, eyes: 'shut', bob: 4 },
      { lean: -1.4, arm: 1.4, eyes: 'shut', bob: 2 },
    ],
  },
];
