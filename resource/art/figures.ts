import { type Context, fade, shade } from './brush';
import type { Look } from './looks';
import { type Mark, part, WEAPONS } from './weapons';

const INK = '#24150d';
const SKIN = '#f6cfa6';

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
  /** The weapon itself: 0 is upright, whatever the arm does. */
  tilt?: number;
  /** How far the weapon is pushed out along itself. */
  reach?: number;
  /** Breath: how much wider the body is. */
  swell?: number;
  /** How far the cape flies. */
  wind?: number;
  eyes?: 'open' | 'shut' | 'hurt';
}

const down = (c: Context, y0: number, y1: number, a: string, b: string) => fade(c, 0, y0, 0, y1, [0, a], [1, b]);

/** Who goes to war in plates; the others wear silk with wide sleeves. */
const isArmed = ({ hat }: Look): boolean => hat === 'helm' || hat === 'plume' || hat === 'bald';

/** A general, feet on the origin, some 150 pixels high without his weapon. */
export function general(c: Context, look: Look, pose: Pose = {}, back = false): void {
  const { bob = 0, lean = 0, swell = 0, legL = 0, legR = 0, arm = 0, off = 0 } = pose;
  c.save();
  c.translate(0, bob);
  c.rotate(lean);
  if (!back) cape(c, look, pose);
  if (!back && look.woman) {
    c.save();
    c.translate(0, -80);
    longHair(c, look);
    c.restore();
  }
  leg(c, look, -11, legL);
  leg(c, look, 11, legR);
  if (back) armed(c, look, pose);
  c.save();
  c.scale(1 + swell, 1);
  body(c, look, back);
  c.restore();
  sleeve(c, look, -25, 0.25 - arm * 0.25 + off);
  if (back) cape(c, look, pose, true);
  shoulders(c, look);
  c.save();
  c.translate(0, -80);
  c.rotate(-lean * 0.6);
  head(c, look, back, pose.eyes);
  c.restore();
  if (!back) armed(c, look, pose);
  c.restore();
}

function leg(c: Context, { dark }: Look, x: number, angle: number): void {
  c.save();
  c.translate(x, -26);
  c.rotate(angle);
  part(c, '#4a352a', () => c.roundRect(-7.5, 0, 15, 20, 4));
  part(c, down(c, 12, 26, shade(dark, 1.25), dark), () => {
    c.moveTo(-8.5, 12);
    c.lineTo(8, 12);
    c.quadraticCurveTo(12, 20, 11, 25.5);
    c.lineTo(-10, 25.5);
    c.quadraticCurveTo(-10, 18, -8.5, 12);
  });
  c.restore();
}

function cape(c: Context, { robe, dark, trim }: Look, { wind = 0 }: Pose, back = false): void {
  const sway = wind * 16;
  part(c, down(c, -78, -8, back ? shade(robe, 0.92) : dark, shade(dark, back ? 1 : 0.7)), () => {
    c.moveTo(-23, -76);
    c.quadraticCurveTo(-45 - sway, -38, -37 - sway, -7);
    c.quadraticCurveTo(-20 - sway, -13, -8 - sway * 0.6, -6);
    c.quadraticCurveTo(8 - sway * 0.5, -13, 20 - sway * 0.4, -6);
    c.quadraticCurveTo(30 - sway * 0.2, -12, 37 - sway * 0.2, -8);
    c.quadraticCurveTo(45, -38, 23, -76);
  });
  if (!back) return;
  c.lineWidth = 2;
  c.strokeStyle = 'rgba(20,10,6,.28)';
  for (const x of [-14, 0, 14]) {
    c.beginPath();
    c.moveTo(x * 0.8, -60);
    c.quadraticCurveTo(x * 1.2 - sway * 0.4, -34, x * 1.45 - sway * 0.7, -14);
    c.stroke();
  }
  c.strokeStyle = trim;
  c.lineWidth = 2.6;
  c.beginPath();
  c.arc(-sway * 0.2, -44, 10, 0, 7);
  c.stroke();
  c.fillStyle = trim;
  c.beginPath();
  c.arc(-sway * 0.2, -44, 4, 0, 7);
  c.fill();
}

function body(c: Context, look: Look, back: boolean): void {
  const { robe, dark, trim, woman } = look;
  const hem = woman ? -6 : -14;
  part(c, down(c, -80, hem, shade(robe, 1.18), shade(robe, 0.72)), () => {
    c.moveTo(-21, -79);
    c.quadraticCurveTo(woman ? -22 : -30, -48, woman ? -32 : -28, hem - 3);
    c.quadraticCurveTo(0, hem + 6, woman ? 32 : 28, hem - 3);
    c.quadraticCurveTo(woman ? 22 : 30, -48, 21, -79);
  });
  if (back) return;
  if (isArmed(look)) plates(c, look);
  else collar(c, look);
  // The sash, and what hangs from it.
  part(c, down(c, -48, -37, shade(trim, 1.3), shade(trim, 0.78)), () => c.roundRect(-27, -48, 54, 10, 3.5), 2.2);
  part(c, '#fff3cf', () => c.arc(0, -43, 6.2, 0, 7), 2.2);
  part(c, isArmed(look) ? '#c22d1c' : dark, () => c.arc(0, -43, 2.8, 0, 7), 1.2);
}

/** Crossed collars over a bright lining, and the front panel of the robe. */
function collar(c: Context, { robe, dark, trim }: Look): void {
  part(
    c,
    '#fff8ea',
    () => {
      c.moveTo(-10, -79);
      c.lineTo(1, -58);
      c.lineTo(10, -79);
    },
    2,
  );
  for (const side of [1, -1]) {
    part(
      c,
      trim,
      () => {
        c.moveTo(side * 13, -79);
        c.lineTo(side * 7.5, -79);
        c.lineTo(-side * 5, -50);
        c.lineTo(side * 1, -48);
      },
      1.8,
    );
  }
  part(
    c,
    down(c, -38, -14, shade(robe, 0.9), dark),
    () => {
      c.moveTo(-8, -38);
      c.lineTo(-11, -12);
      c.lineTo(11, -12);
      c.lineTo(8, -38);
    },
    2,
  );
  c.strokeStyle = trim;
  c.lineWidth = 2.2;
  c.beginPath();
  c.moveTo(-9.5, -17);
  c.lineTo(9.5, -17);
  c.stroke();
}

/** Rows of small plates over the chest and the thighs. */
function plates(c: Context, { dark, trim }: Look): void {
  const metal = shade(trim, 0.86);
  part(c, down(c, -78, -48, shade(metal, 1.35), shade(metal, 0.6)), () => {
    c.moveTo(-17, -77);
    c.quadraticCurveTo(0, -68, 17, -77);
    c.lineTo(21, -49);
    c.lineTo(-21, -49);
  });
  c.strokeStyle = 'rgba(36,21,13,.5)';
  c.lineWidth = 1.5;
  for (let row = 0; row < 3; row++) {
    for (let i = -2; i <= 2; i++) {
      c.beginPath();
      c.arc(i * 8 + (row % 2) * 4, -67 + row * 7, 4, 0.1, Math.PI - 0.1);
      c.stroke();
    }
  }
  for (const side of [-1, 1]) {
    part(
      c,
      down(c, -38, -14, shade(metal, 1.2), shade(dark, 1.2)),
      () => {
        c.moveTo(side * 3, -38);
        c.lineTo(side * 25, -38);
        c.lineTo(side * 28, -15);
        c.quadraticCurveTo(side * 14, -10, side * 5, -13);
      },
      2.2,
    );
    c.strokeStyle = 'rgba(36,21,13,.45)';
    c.lineWidth = 1.5;
    for (const y of [-31, -24]) {
      c.beginPath();
      c.moveTo(side * 4, y);
      c.lineTo(side * 26, y);
      c.stroke();
    }
  }
}

function shoulders(c: Context, look: Look): void {
  if (!isArmed(look)) return;
  const { trim, dark } = look;
  for (const side of [-1, 1]) {
    part(c, down(c, -84, -58, shade(trim, 1.25), shade(dark, 1.3)), () => {
      c.moveTo(side * 13, -80);
      c.quadraticCurveTo(side * 36, -88, side * 37, -62);
      c.quadraticCurveTo(side * 28, -57, side * 18, -62);
    });
    c.strokeStyle = 'rgba(255,250,230,.5)';
    c.lineWidth = 1.8;
    c.beginPath();
    c.moveTo(side * 18, -77);
    c.quadraticCurveTo(side * 31, -80, side * 33, -68);
    c.stroke();
  }
}

function sleeve(c: Context, look: Look, x: number, angle: number): void {
  const { robe, trim, skin = SKIN } = look;
  c.save();
  c.translate(x, -67);
  c.rotate(angle);
  part(c, skin, () => c.arc(0, 25, 6.5, 0, 7));
  const wide = isArmed(look) ? 0 : 4.5;
  part(c, down(c, 0, 24, shade(robe, 1.15), shade(robe, 0.7)), () => {
    c.moveTo(-7, -5);
    c.quadraticCurveTo(-9, 10, -8 - wide, 21);
    c.quadraticCurveTo(0, 25, 8 + wide, 21);
    c.quadraticCurveTo(9, 10, 7, -5);
  });
  c.strokeStyle = trim;
  c.lineWidth = 2.6;
  c.beginPath();
  c.moveTo(-6.5 - wide, 18.5);
  c.quadraticCurveTo(0, 22, 6.5 + wide, 18.5);
  c.stroke();
  c.restore();
}

/** The arm that holds the weapon, and the weapon in its own direction. */
function armed(c: Context, look: Look, { arm = 0, tilt = 0.14, reach = 0, lean = 0 }: Pose): void {
  const hand = { x: 25 - Math.sin(arm) * 26, y: -67 + Math.cos(arm) * 26 };
  c.save();
  c.translate(hand.x, hand.y);
  c.rotate(tilt - lean);
  c.translate(0, -reach);
  WEAPONS[look.weapon].draw(c, look.trim);
  c.restore();
  sleeve(c, look, 25, arm);
}

/** Falls behind the shoulders: drawn before the body when seen from the front. */
export function longHair(c: Context, { hair = '#2a1a14' }: Look): void {
  part(c, down(c, -50, 24, shade(hair, 1.14), hair), () => {
    c.moveTo(-31, -30);
    c.quadraticCurveTo(-39, 2, -30, 24);
    c.quadraticCurveTo(0, 30, 30, 24);
    c.quadraticCurveTo(39, 2, 31, -30);
    c.quadraticCurveTo(0, -70, -31, -30);
  });
}

export function head(c: Context, look: Look, back = false, eyes: Pose['eyes'] = 'open'): void {
  const { skin = SKIN, hair = '#2a1a14', beard, woman, hat } = look;
  if (back) {
    if (woman) longHair(c, look);
    part(c, down(c, -52, 4, shade(hair, 1.16), hair), () => c.ellipse(0, -24, 29, 27, 0, 0, 7));
    c.strokeStyle = 'rgba(255,230,200,.16)';
    c.lineWidth = 2.2;
    for (const x of [-15, -5, 5, 15]) {
      c.beginPath();
      c.moveTo(x * 0.7, -44);
      c.quadraticCurveTo(x * 1.25, -22, x, -3);
      c.stroke();
    }
    headgear(c, look, true);
    return;
  }
  for (const side of [-1, 1]) part(c, skin, () => c.ellipse(side * 28, -20, 5, 7, 0, 0, 7), 2.2);
  part(c, fade(c, -10, -46, 14, 4, [0, shade(skin, 1.25)], [0.6, skin], [1, shade(skin, 0.86)]), () =>
    c.ellipse(0, -23, 28.5, 25.5, 0, 0, 7),
  );
  if (hat !== 'bald') fringe(c, hair, woman);
  face(c, look, eyes);
  if (beard) whiskers(c, beard, look.long);
  headgear(c, look, false);
}

function fringe(c: Context, hair: string, woman = false): void {
  part(
    c,
    hair,
    () => {
      c.moveTo(-29.5, -18);
      c.quadraticCurveTo(-33, -54, 0, -53);
      c.quadraticCurveTo(33, -54, 29.5, -18);
      c.quadraticCurveTo(25, -24, 22, -35);
      if (woman) {
        c.quadraticCurveTo(12, -31, 3, -41);
        c.quadraticCurveTo(-10, -30, -22, -33);
      } else c.quadraticCurveTo(0, -45, -22, -35);
      c.quadraticCurveTo(-25, -24, -29.5, -18);
    },
    2,
  );
}

function face(c: Context, { woman, beard, hat, patch }: Look, eyes: Pose['eyes']): void {
  c.lineCap = 'round';
  const fierce = hat === 'scholar' || woman ? 0 : 3;
  for (const side of [-1, 1]) {
    c.strokeStyle = c.fillStyle = INK;
    if (eyes === 'open') {
      c.beginPath();
      c.ellipse(side * 10.5, -20, woman ? 4.3 : 3.9, woman ? 6.2 : 5.4, 0, 0, 7);
      c.fill();
      c.fillStyle = woman ? '#8a4a3a' : '#5f3a22';
      c.beginPath();
      c.ellipse(side * 10.5, -18, 2.5, 2.8, 0, 0, 7);
      c.fill();
      c.fillStyle = '#fff';
      c.beginPath();
      c.arc(side * 10.5 + 1.3, -22.4, 1.7, 0, 7);
      c.fill();
      if (woman) {
        c.lineWidth = 2.2;
        c.beginPath();
        c.moveTo(side * 6, -25.5);
        c.quadraticCurveTo(side * 12, -28, side * 17.5, -24);
        c.stroke();
      }
    } else {
      c.lineWidth = 2.8;
      c.beginPath();
      c.moveTo(side * 6, eyes === 'hurt' ? -23.5 : -20);
      if (eyes === 'hurt') c.lineTo(side * 13, -20);
      else c.quadraticCurveTo(side * 10, -16.5, side * 14.5, -20);
      if (eyes === 'hurt') c.lineTo(side * 6, -16.5);
      c.stroke();
    }
    c.lineWidth = woman ? 1.9 : 3.4;
    c.beginPath();
    c.moveTo(side * 5, -29 + fierce * 0.4);
    c.quadraticCurveTo(side * 11, -32 - fierce * 0.4, side * 17.5, -30 - fierce);
    c.stroke();
    c.fillStyle = woman ? 'rgba(238,92,112,.42)' : 'rgba(226,96,62,.24)';
    c.beginPath();
    c.ellipse(side * 18, -11.5, 5.4, 3.8, 0, 0, 7);
    c.fill();
  }
  if (patch) {
    part(c, '#3a2a22', () => c.ellipse(-10.5, -20, 8, 8.5, 0, 0, 7), 2);
    c.lineWidth = 2;
    c.strokeStyle = INK;
    c.beginPath();
    c.moveTo(-17, -25);
    c.lineTo(-28, -34);
    c.moveTo(-4, -26);
    c.lineTo(16, -42);
    c.stroke();
  }
  if (woman) {
    c.fillStyle = '#d2331f';
    c.beginPath();
    c.ellipse(0, -33.5, 1.8, 3.4, 0, 0, 7);
    c.fill();
  }
  if (beard) return;
  c.strokeStyle = woman ? '#c22d3c' : '#9c3b2a';
  c.lineWidth = 2.4;
  c.beginPath();
  if (eyes === 'hurt') c.arc(0, -6, 4, Math.PI + 0.4, -0.4);
  else c.arc(0, -11.5, woman ? 3.4 : 4.4, 0.35, 2.75);
  c.stroke();
}

function whiskers(c: Context, beard: string, long = false): void {
  const length = long ? 50 : 24;
  part(
    c,
    down(c, -10, length, shade(beard, 1.14), beard),
    () => {
      c.moveTo(-24, -13);
      c.quadraticCurveTo(-13, -2, -8, -9);
      c.quadraticCurveTo(0, -4, 8, -9);
      c.quadraticCurveTo(13, -2, 24, -13);
      c.quadraticCurveTo(20, length * 0.45, 5, length * 0.7);
      c.quadraticCurveTo(2, length, 0, length);
      c.quadraticCurveTo(-2, length, -5, length * 0.7);
      c.quadraticCurveTo(-20, length * 0.45, -24, -13);
    },
    2,
  );
  c.fillStyle = '#b5493a';
  c.beginPath();
  c.ellipse(0, -4.6, 3.6, 2, 0, 0, 7);
  c.fill();
  for (const side of [-1, 1]) {
    part(
      c,
      beard,
      () => {
        c.moveTo(0, -11);
        c.quadraticCurveTo(side * 8, -13, side * 14, -4);
        c.quadraticCurveTo(side * 6, -6, 0, -8);
      },
      1.2,
    );
  }
}

/** Headgear tells who somebody is, from afar and from behind. */
function headgear(c: Context, look: Look, back: boolean): void {
  HATS[look.hat](c, look, back);
}

const dome = (c: Context, fill: string | ReturnType<typeof fade>, rim = -30) =>
  part(c, fill, () => {
    c.moveTo(-31, rim);
    c.quadraticCurveTo(-29, -63, 0, -64);
    c.quadraticCurveTo(29, -63, 31, rim);
    c.quadraticCurveTo(0, rim - 11, -31, rim);
  });

const gem = (c: Context, y: number, color = '#d2331f') => {
  part(c, '#ffe9a8', () => c.arc(0, y, 6, 0, 7), 2);
  part(c, color, () => c.arc(0, y, 3, 0, 7), 1);
};

function plume(c: Context, side: number): void {
  part(
    c,
    fade(c, 0, -60, side * 44, -118, [0, '#8c1f14'], [0.4, '#d2452a'], [0.7, '#f2b04a'], [1, '#8c2a18']),
    () => {
      c.moveTo(side * 5, -58);
      c.bezierCurveTo(side * 14, -92, side * 30, -108, side * 56, -104);
      c.bezierCurveTo(side * 34, -100, side * 22, -84, side * 12, -56);
    },
    2,
  );
}

const HATS: Record<Look['hat'], (c: Context, look: Look, back: boolean) => void> = {
  helm(c, { trim, dark }, back) {
    part(
      c,
      fade(c, 0, -64, 0, -88, [0, '#d2331f'], [1, '#ff7a4e']),
      () => {
        c.moveTo(-4, -62);
        c.quadraticCurveTo(-20, -78, -6, -92);
        c.quadraticCurveTo(14, -94, 22, -78);
        c.quadraticCurveTo(8, -80, 5, -62);
      },
      2.2,
    );
    for (const side of [-1, 1])
      part(c, down(c, -36, -8, shade(trim, 0.9), shade(dark, 1.3)), () => {
        c.moveTo(side * 31, -33);
        c.lineTo(side * 22, -33);
        c.quadraticCurveTo(side * 25, -18, side * 29, -8);
        c.quadraticCurveTo(side * 36, -18, side * 31, -33);
      });
    dome(c, fade(c, -20, -62, 24, -30, [0, shade(trim, 1.4)], [0.5, trim], [1, shade(trim, 0.55)]));
    if (!back) gem(c, -46);
  },
  plume(c, { trim }, back) {
    for (const side of [-1, 1]) plume(c, side);
    dome(c, fade(c, -20, -62, 24, -30, [0, '#fff3cf'], [0.45, trim], [1, shade(trim, 0.5)]));
    if (back) return;
    part(
      c,
      down(c, -72, -40, '#fff6d8', '#e0962a'),
      () => {
        c.moveTo(-17, -42);
        c.quadraticCurveTo(-12, -56, -15, -66);
        c.quadraticCurveTo(-6, -60, 0, -76);
        c.quadraticCurveTo(6, -60, 15, -66);
        c.quadraticCurveTo(12, -56, 17, -42);
        c.quadraticCurveTo(0, -48, -17, -42);
      },
      2.2,
    );
    gem(c, -54);
  },
  scarf(c, { robe, trim }, back) {
    for (const x of back ? [-6, 6] : [25])
      part(
        c,
        shade(robe, 0.8),
        () => {
          c.moveTo(x, -50);
          c.quadraticCurveTo(x + 14, -34, x + 9, -12);
          c.lineTo(x, -16);
          c.quadraticCurveTo(x + 3, -34, x - 6, -46);
        },
        2.2,
      );
    dome(c, down(c, -66, -32, shade(robe, 1.22), shade(robe, 0.75)));
    part(
      c,
      shade(robe, 1.08),
      () => {
        c.moveTo(-12, -60);
        c.quadraticCurveTo(-10, -78, 2, -76);
        c.quadraticCurveTo(14, -76, 12, -60);
      },
      2.2,
    );
    band(c, trim);
  },
  hood(c, { dark, trim }) {
    part(c, down(c, -70, -4, shade(dark, 1.3), dark), () => {
      c.moveTo(-35, -2);
      c.quadraticCurveTo(-40, -66, 0, -70);
      c.quadraticCurveTo(40, -66, 35, -2);
      c.quadraticCurveTo(27, -8, 27, -26);
      c.quadraticCurveTo(20, -46, 0, -46);
      c.quadraticCurveTo(-20, -46, -27, -26);
      c.quadraticCurveTo(-27, -8, -35, -2);
    });
    c.strokeStyle = trim;
    c.lineWidth = 2.4;
    c.beginPath();
    c.moveTo(-29, -20);
    c.quadraticCurveTo(-20, -50, 0, -50);
    c.quadraticCurveTo(20, -50, 29, -20);
    c.stroke();
  },
  /** A folded cap of dark gauze with a bright front. */
  scholar(c, { trim, robe, dark }, back) {
    for (const side of [-1, 1])
      part(
        c,
        shade(dark, 1.1),
        () => {
          c.moveTo(side * 20, -46);
          c.quadraticCurveTo(side * 44, -34, side * 36, -8);
          c.lineTo(side * 29, -12);
          c.quadraticCurveTo(side * 32, -30, side * 18, -40);
        },
        2.2,
      );
    part(c, fade(c, -22, -80, 22, -40, [0, shade(dark, 1.5)], [1, shade(dark, 0.8)]), () => {
      c.moveTo(-25, -40);
      c.lineTo(-21, -74);
      c.quadraticCurveTo(-10, -80, 0, -76);
      c.quadraticCurveTo(10, -80, 21, -74);
      c.lineTo(25, -40);
      c.quadraticCurveTo(0, -50, -25, -40);
    });
    c.strokeStyle = 'rgba(255,255,255,.3)';
    c.lineWidth = 2;
    for (const x of [-13, 13]) {
      c.beginPath();
      c.moveTo(x * 0.9, -74);
      c.lineTo(x * 1.1, -46);
      c.stroke();
    }
    if (back) return;
    part(
      c,
      down(c, -76, -46, '#fff8e6', shade(robe, 0.95)),
      () => {
        c.moveTo(-8, -46);
        c.lineTo(-7, -73);
        c.lineTo(7, -73);
        c.lineTo(8, -46);
      },
      2,
    );
    part(c, trim, () => c.arc(0, -60, 4, 0, 7), 1.8);
    band(c, trim);
  },
  /** A ruler's board with strings of beads before his face. */
  crown(c, { hair = '#2a1a14', trim }, back) {
    part(c, hair, () => c.ellipse(0, -58, 15, 12, 0, 0, 7), 2.2);
    part(c, down(c, -64, -44, '#ffe9a8', '#c78a24'), () => {
      c.moveTo(-20, -46);
      c.lineTo(-17, -66);
      c.lineTo(17, -66);
      c.lineTo(20, -46);
      c.quadraticCurveTo(0, -53, -20, -46);
    });
    if (!back) gem(c, -57);
    part(c, fade(c, -38, 0, 38, 0, [0, '#1c1a26'], [0.5, '#4a4560'], [1, '#1c1a26']), () =>
      c.roundRect(-38, -75, 76, 9, 3),
    );
    c.fillStyle = trim;
    c.fillRect(-35, -69, 70, 2);
    if (back) return;
    for (const x of [-33, -24, 24, 33]) {
      for (let i = 0; i < 4; i++) {
        c.fillStyle = i % 2 ? '#d2331f' : '#fff3cf';
        c.beginPath();
        c.arc(x, -62 + i * 6, 2.3, 0, 7);
        c.fill();
        c.strokeStyle = INK;
        c.lineWidth = 0.8;
        c.stroke();
      }
    }
  },
  pins(c, { trim, hair = '#2a1a14', robe }, back) {
    for (const side of [-1, 1]) {
      part(c, fade(c, side * 14, -70, side * 18, -44, [0, shade(hair, 1.25)], [1, hair]), () =>
        c.ellipse(side * 15, -57, 12, 11, side * 0.4, 0, 7),
      );
      part(c, '#ffd45e', () => c.roundRect(side * 25 - 1.5, -62, 3, 16, 1.5), 1.4);
      part(c, trim, () => c.arc(side * 25, -44, 3.6, 0, 7), 1.4);
    }
    part(c, hair, () => c.ellipse(0, -62, 11, 13, 0, 0, 7), 2.2);
    if (back) return;
    for (let i = 0; i < 5; i++) {
      const angle = (i / 5) * Math.PI * 2 - Math.PI / 2;
      part(c, shade(robe, 1.35), () => c.arc(Math.cos(angle) * 5.5, -53 + Math.sin(angle) * 5.5, 4.4, 0, 7), 1.4);
    }
    part(c, '#ffd45e', () => c.arc(0, -53, 3.4, 0, 7), 1.2);
  },
  bald(c, { dark, trim }, back) {
    c.strokeStyle = 'rgba(255,255,255,.45)';
    c.lineWidth = 4;
    c.lineCap = 'round';
    if (!back) {
      c.beginPath();
      c.arc(-4, -26, 18, -2.2, -1.5);
      c.stroke();
    }
    part(c, dark, () => c.roundRect(-30, -41, 60, 8, 3.5), 2.2);
    if (!back) gem(c, -37, trim);
  },
};

const band = (c: Context, trim: string) =>
  part(
    c,
    down(c, -46, -34, shade(trim, 1.3), shade(trim, 0.8)),
    () => {
      c.moveTo(-30, -33);
      c.quadraticCurveTo(0, -45, 30, -33);
      c.lineTo(29, -41);
      c.quadraticCurveTo(0, -53, -29, -41);
    },
    2.2,
  );

/** One action as poses over its frames. */
export interface Act {
  name: string;
  poses: Pose[];
  /** Frame that carries a mark, and the mark. */
  event?: [number, string];
}

const wave = (frames: number, make: (t: number) => Pose): Pose[] =>
  Array.from({ length: frames }, (_, i) => make((i / frames) * Math.PI * 2));

/** Six frames of a blow for each kind of weapon: drawn back, let go, landed at the fourth. */
const BLOWS: Record<Mark, Pose[]> = {
  cut: [
    { lean: -0.1, arm: -0.5, tilt: -0.5, bob: 1 },
    { lean: -0.2, arm: -1.9, tilt: -1.1, bob: 2, off: 0.3 },
    { lean: 0.1, arm: -1.9, tilt: 0.5, legL: -0.3, legR: 0.3, wind: 0.5 },
    { lean: 0.26, arm: -1, tilt: 1.9, legL: -0.45, legR: 0.45, bob: 3, wind: 1 },
    { lean: 0.22, arm: -0.7, tilt: 2.2, legL: -0.35, legR: 0.35, bob: 2, wind: 0.8 },
    { lean: 0.08, arm: -0.3, tilt: 1, wind: 0.3 },
  ],
  thrust: [
    { lean: -0.08, arm: -0.2, tilt: 0.9, reach: -6, bob: 1 },
    { lean: -0.18, arm: 0.3, tilt: 1.42, reach: -22, bob: 3, off: -0.5 },
    { lean: 0.12, arm: -0.7, tilt: 1.5, legL: -0.3, legR: 0.35, wind: 0.6 },
    { lean: 0.24, arm: -1.4, tilt: 1.55, reach: 26, legL: -0.5, legR: 0.5, bob: 4, wind: 1 },
    { lean: 0.2, arm: -1.3, tilt: 1.55, reach: 18, legL: -0.4, legR: 0.4, bob: 3, wind: 0.8 },
    { lean: 0.06, arm: -0.5, tilt: 0.9, wind: 0.3 },
  ],
  shot: [
    { arm: -0.8, tilt: 0.2, off: 0.3 },
    { lean: -0.08, arm: -1.4, tilt: 0.1, off: -0.8, bob: 1 },
    { lean: -0.14, arm: -1.5, tilt: 0.06, off: -1.3, bob: 2 },
    { lean: 0.04, arm: -1.5, tilt: 0, off: -0.2, wind: 0.8 },
    { lean: 0.02, arm: -1.4, tilt: 0.04, off: 0.2, wind: 0.4 },
    { arm: -0.6, tilt: 0.1 },
  ],
  magic: [
    { bob: 1, arm: -0.4, tilt: 0.1, eyes: 'shut' },
    { bob: 2, arm: -1, tilt: -0.3, off: 0.5, eyes: 'shut', swell: 0.02 },
    { bob: -5, arm: -2.3, tilt: -0.4, off: 1.4, wind: 0.5 },
    { bob: -3, lean: 0.12, arm: -1.5, tilt: 0.9, off: 1.1, wind: 1 },
    { lean: 0.1, arm: -1.2, tilt: 0.7, off: 0.6, wind: 0.7 },
    { arm: -0.5, tilt: 0.3, wind: 0.3 },
  ],
};

const leap = (blow: Pose, bob: number, more: Pose = {}): Pose => ({ ...blow, bob, ...more });

/** What a general can do; the marks are the moments in which a blow lands. */
export function actsOf({ weapon }: Look): Act[] {
  const blow = BLOWS[WEAPONS[weapon].mark];
  return [
    {
      name: 'stand',
      poses: wave(6, t => ({
        bob: Math.sin(t) * 1.2,
        swell: Math.sin(t) * 0.015,
        arm: Math.sin(t) * 0.04,
        wind: 0.12 + Math.sin(t) * 0.12,
        eyes: t > 5 ? 'shut' : 'open',
      })),
    },
    {
      name: 'move',
      poses: wave(8, t => ({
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
    { name: 'attack', poses: blow, event: [3, '@attacked'] },
    {
      name: 'skill',
      poses: [
        { bob: 3, swell: 0.03, arm: -0.2, eyes: 'shut' },
        { bob: 5, swell: 0.05, arm: 0.1, eyes: 'shut', wind: 0.3 },
        leap(blow[1]!, -16, { wind: 1 }),
        leap(blow[1]!, -24, { wind: 1.4, legL: 0.5, legR: -0.3 }),
        leap(blow[2]!, -12, { wind: 1.2 }),
        leap(blow[3]!, 4, { wind: 1.2 }),
        leap(blow[4]!, 3),
        blow[5]!,
      ],
      event: [5, '@skill_attacked'],
    },
    {
      name: 'attacked',
      poses: [
        { lean: -0.25, arm: 0.5, off: 0.5, tilt: 0.6, bob: 2, eyes: 'hurt' },
        { lean: -0.32, arm: 0.7, off: 0.8, tilt: 0.8, bob: 3, eyes: 'hurt' },
        { lean: -0.12, arm: 0.3, tilt: 0.3, eyes: 'hurt' },
      ],
    },
    {
      name: 'die',
      poses: [
        { lean: -0.4, arm: 0.8, tilt: 0.8, eyes: 'hurt', bob: 2 },
        { lean: -0.9, arm: 1.2, tilt: 1.3, eyes: 'shut', bob: -4 },
        { lean: -1.42, arm: 1.4, tilt: 1.6, eyes: 'shut', bob: -16 },
      ],
    },
  ];
}
