import { type Context, linear, radial, shade, TURN } from '../brush';
import { disc, fluff, INK, line, paired, part, shape, vertical } from '../parts';
import type { Look } from './looks';

/** Draws headgear, which identifies a general from afar and from behind. The middle of the head is at y = -23. */
type Hat = (c: Context, look: Look, back: boolean) => void;

const HAIR = '#2a1a14';

const metal = (c: Context, trim: string) =>
  linear(c, -20, -62, 24, -30, [0, shade(trim, 1.4)], [0.5, trim], [1, shade(trim, 0.55)]);

function blossom(c: Context, x: number, y: number, colour: string): void {
  for (let i = 0; i < 5; i++) {
    const angle = (i / 5) * Math.PI * 2 - Math.PI / 2;
    disc(c, colour, x + Math.cos(angle) * 5.5, y + Math.sin(angle) * 5.5, 4.4, 1.4);
  }
  disc(c, '#ffd45e', x, y, 3.4, 1.2);
}

const dome = (c: Context, fill: string | ReturnType<typeof linear>, rim = -30) =>
  part(c, fill, () => {
    c.moveTo(-31, rim);
    c.quadraticCurveTo(-29, -63, 0, -64);
    c.quadraticCurveTo(29, -63, 31, rim);
    c.quadraticCurveTo(0, rim - 11, -31, rim);
  });

const gem = (c: Context, y: number, color = '#d2331f') => {
  part(c, '#ffe9a8', () => c.arc(0, y, 6, 0, TURN), 2);
  part(c, color, () => c.arc(0, y, 3, 0, TURN), 1);
};

function longFeather(c: Context, side: number): void {
  part(
    c,
    linear(c, 0, -60, side * 44, -118, [0, '#8c1f14'], [0.4, '#d2452a'], [0.7, '#f2b04a'], [1, '#8c2a18']),
    () => {
      c.moveTo(side * 5, -58);
      c.bezierCurveTo(side * 14, -92, side * 30, -108, side * 56, -104);
      c.bezierCurveTo(side * 34, -100, side * 22, -84, side * 12, -56);
    },
    2,
  );
}

const headband = (c: Context, trim: string) =>
  part(
    c,
    vertical(c, -46, -34, shade(trim, 1.3), shade(trim, 0.8)),
    () => {
      c.moveTo(-30, -33);
      c.quadraticCurveTo(0, -45, 30, -33);
      c.lineTo(29, -41);
      c.quadraticCurveTo(0, -53, -29, -41);
    },
    2.2,
  );

export const HATS = {
  helm(c, { trim, dark }, back) {
    part(
      c,
      linear(c, 0, -64, 0, -88, [0, '#d2331f'], [1, '#ff7a4e']),
      () => {
        c.moveTo(-4, -62);
        c.quadraticCurveTo(-20, -78, -6, -92);
        c.quadraticCurveTo(14, -94, 22, -78);
        c.quadraticCurveTo(8, -80, 5, -62);
      },
      2.2,
    );
    for (const side of [-1, 1])
      part(c, vertical(c, -36, -8, shade(trim, 0.9), shade(dark, 1.3)), () => {
        c.moveTo(side * 31, -33);
        c.lineTo(side * 22, -33);
        c.quadraticCurveTo(side * 25, -18, side * 29, -8);
        c.quadraticCurveTo(side * 36, -18, side * 31, -33);
      });
    dome(c, linear(c, -20, -62, 24, -30, [0, shade(trim, 1.4)], [0.5, trim], [1, shade(trim, 0.55)]));
    if (!back) gem(c, -46);
  },
  plume(c, { trim }, back) {
    for (const side of [-1, 1]) longFeather(c, side);
    dome(c, linear(c, -20, -62, 24, -30, [0, '#fff3cf'], [0.45, trim], [1, shade(trim, 0.5)]));
    if (back) return;
    part(
      c,
      vertical(c, -72, -40, '#fff6d8', '#e0962a'),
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
    dome(c, vertical(c, -66, -32, shade(robe, 1.22), shade(robe, 0.75)));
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
    headband(c, trim);
  },
  hood(c, { dark, trim }) {
    part(c, vertical(c, -70, -4, shade(dark, 1.3), dark), () => {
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
    part(c, linear(c, -22, -80, 22, -40, [0, shade(dark, 1.5)], [1, shade(dark, 0.8)]), () => {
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
      vertical(c, -76, -46, '#fff8e6', shade(robe, 0.95)),
      () => {
        c.moveTo(-8, -46);
        c.lineTo(-7, -73);
        c.lineTo(7, -73);
        c.lineTo(8, -46);
      },
      2,
    );
    part(c, trim, () => c.arc(0, -60, 4, 0, TURN), 1.8);
    headband(c, trim);
  },
  /** A ruler's crown: a board with strings of beads. */
  crown(c, { hair = HAIR, trim, dark }, back) {
    part(c, hair, () => c.ellipse(0, -58, 15, 12, 0, 0, TURN), 2.2);
    part(c, vertical(c, -64, -44, '#ffe9a8', '#c78a24'), () => {
      c.moveTo(-20, -46);
      c.lineTo(-17, -66);
      c.lineTo(17, -66);
      c.lineTo(20, -46);
      c.quadraticCurveTo(0, -53, -20, -46);
    });
    if (!back) gem(c, -57);
    part(c, linear(c, -38, 0, 38, 0, [0, shade(dark, 0.6)], [0.5, shade(dark, 1.25)], [1, shade(dark, 0.6)]), () =>
      c.roundRect(-38, -75, 76, 9, 3),
    );
    c.fillStyle = trim;
    c.fillRect(-35, -69, 70, 2);
    if (back) return;
    for (const x of [-33, -24, 24, 33]) {
      for (let i = 0; i < 4; i++) {
        c.fillStyle = i % 2 ? trim : '#fff3cf';
        c.beginPath();
        c.arc(x, -62 + i * 6, 2.3, 0, TURN);
        c.fill();
        c.strokeStyle = INK;
        c.lineWidth = 0.8;
        c.stroke();
      }
    }
  },
  pins(c, { trim, hair = HAIR, robe }, back) {
    for (const side of [-1, 1]) {
      part(c, linear(c, side * 14, -70, side * 18, -44, [0, shade(hair, 1.25)], [1, hair]), () =>
        c.ellipse(side * 15, -57, 12, 11, side * 0.4, 0, TURN),
      );
      part(c, '#ffd45e', () => c.roundRect(side * 25 - 1.5, -62, 3, 16, 1.5), 1.4);
      part(c, trim, () => c.arc(side * 25, -44, 3.6, 0, TURN), 1.4);
    }
    part(c, hair, () => c.ellipse(0, -62, 11, 13, 0, 0, TURN), 2.2);
    if (back) return;
    blossom(c, 0, -53, shade(robe, 1.35));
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

  /** Bull's horns on an iron cap. */
  horns(c, { trim }, back) {
    paired(c, () =>
      shape(c, linear(c, 20, 0, 52, 0, [0, '#8a6a44'], [1, '#fff8e4']), 'M18 -52Q44 -50 44 -88Q62 -52 29 -34Z'),
    );
    dome(c, metal(c, trim));
    shape(c, shade(trim, 0.7), 'M-4 -64L4 -64L5 -40L-5 -40Z', 1.8);
    if (!back) gem(c, -42);
  },
  /** A helmet with the face of a beast. */
  beast(c, { trim }, back) {
    paired(c, () => {
      shape(c, trim, 'M12 -60Q16 -80 31 -74Q36 -60 26 -48Z');
      shape(c, '#f3a08a', 'M17 -62Q20 -72 28 -69Q29 -61 25 -55Z', 1);
      shape(c, shade(trim, 0.8), 'M23 -36Q24 -18 30 -6Q38 -20 32 -36Z');
    });
    dome(c, metal(c, trim));
    if (back) return;
    paired(c, () => {
      line(c, INK, 'M22 -55L14 -53M27 -46L19 -46', 3);
      disc(c, '#fff3a0', 10, -52, 4.2, 1.6);
      disc(c, INK, 9.4, -52, 1.4, 0.5);
      shape(c, '#ffffff', 'M5 -41L8 -31L12 -40Z', 1.4);
    });
    shape(c, '#fff0d0', 'M-12 -41Q-10 -50 0 -50Q10 -50 12 -41Q0 -36 -12 -41Z', 1.8);
    shape(c, INK, 'M-4 -49L4 -49L0 -45Z', 1);
  },
  /** A round cap with a thick edge of fur. */
  fur(c, { robe, trim }, back) {
    dome(c, vertical(c, -66, -36, shade(robe, 1.2), shade(robe, 0.7)));
    shape(c, trim, 'M-5 -63Q0 -80 5 -63Z');
    const edge = [-30, -23, -15, -8, 0, 8, 15, 23, 30].map(x => [x, -41 + x * x * 0.008, 6.5] as const);
    fluff(c, vertical(c, -52, -26, '#fff4e0', '#b8936a'), [
      ...edge,
      [-32, -26, 6],
      [32, -26, 6],
      [-32, -16, 5],
      [32, -16, 5],
    ]);
    if (!back) disc(c, trim, 0, -42, 3.4, 1.4);
  },
  /** An iron hat with a wide brim. */
  brim(c, { trim }) {
    dome(c, metal(c, trim), -36);
    shape(
      c,
      linear(c, -44, 0, 44, 0, [0, shade(trim, 0.6)], [0.4, shade(trim, 1.3)], [1, shade(trim, 0.5)]),
      'M-46 -31Q-24 -50 0 -50Q24 -50 46 -31Q22 -40 0 -40Q-22 -40 -46 -31Z',
    );
    disc(c, '#d2331f', 0, -66, 5);
  },
  /** A hat of woven bamboo. */
  straw(c) {
    shape(
      c,
      linear(c, -40, 0, 40, 0, [0, '#b98a44'], [0.4, '#f8dfa0'], [1, '#9a6c2c']),
      'M-54 -30Q-24 -64 -5 -80Q0 -84 5 -80Q24 -64 54 -30Q0 -50 -54 -30Z',
    );
    line(
      c,
      'rgba(90,56,20,.55)',
      'M-4 -80L-34 -37M-1 -80L-12 -42M1 -80L12 -42M4 -80L34 -37M-30 -53Q0 -68 30 -53M-17 -67Q0 -76 17 -67',
      1.4,
    );
  },
  /** A pointed helmet with horsehair at its tip. */
  spike(c, { trim, dark }, back) {
    paired(c, () => shape(c, shade(dark, 1.3), 'M22 -36Q22 -16 27 -4Q38 -16 32 -36Z'));
    shape(
      c,
      vertical(c, -100, -62, '#ff7a4e', '#b8261a'),
      'M-2 -94Q-26 -94 -25 -64Q-17 -74 -10 -72Q-8 -82 0 -84Q8 -82 10 -72Q17 -74 25 -64Q26 -94 2 -94Z',
    );
    shape(c, metal(c, trim), 'M-31 -30Q-29 -58 -5 -68L0 -102L5 -68Q29 -58 31 -30Q0 -41 -31 -30Z');
    if (!back) line(c, shade(trim, 0.45), 'M0 -66L0 -40M-14 -58L-17 -38M14 -58L17 -38', 1.8);
  },
  /** A helmet with white wings at the temples. */
  wings(c, { trim }, back) {
    paired(c, () => {
      shape(
        c,
        vertical(c, -90, -34, '#ffffff', '#b9cbd8'),
        'M25 -36Q30 -66 48 -92Q48 -80 55 -80Q53 -70 57 -67Q52 -58 54 -54Q44 -38 30 -32Z',
      );
      line(c, '#8fa3b4', 'M32 -42Q38 -62 47 -76M36 -40Q44 -52 50 -64', 1.4);
    });
    dome(c, metal(c, trim));
    shape(c, '#fff6d8', 'M0 -76L6 -58L0 -44L-6 -58Z', 1.8);
    if (!back) gem(c, -44, '#3a8ad0');
  },
  /** A knot of hair with a ribbon. */
  knot(c, { trim, hair = HAIR }) {
    line(c, INK, 'M-5 -60Q-30 -66 -40 -46M-5 -58Q-26 -58 -34 -36', 6);
    line(c, trim, 'M-5 -60Q-30 -66 -40 -46M-5 -58Q-26 -58 -34 -36', 3.2);
    shape(c, vertical(c, -84, -52, shade(hair, 1.25), hair), 'M-9 -52Q-18 -70 -6 -80Q2 -88 12 -78Q18 -66 9 -52Z');
    shape(c, trim, 'M-11 -60Q0 -55 11 -60L10 -51Q0 -47 -10 -51Z', 1.8);
  },
  /** Wild hair over a headband with long ends. */
  band(c, { trim, hair = HAIR }, back) {
    line(c, INK, 'M27 -38Q44 -44 50 -24M27 -36Q40 -34 42 -12', 7);
    line(c, trim, 'M27 -38Q44 -44 50 -24M27 -36Q40 -34 42 -12', 4);
    shape(
      c,
      vertical(c, -76, -36, shade(hair, 1.25), hair),
      'M-31 -32Q-42 -42 -38 -54L-29 -52Q-32 -64 -24 -70L-16 -61Q-12 -74 0 -78L3 -65Q12 -74 22 -72L20 -59Q32 -60 39 -51L30 -46Q33 -38 31 -32Q0 -48 -31 -32Z',
    );
    headband(c, trim);
    if (!back) disc(c, '#fff3cf', 0, -43, 3.4, 1.6);
  },
  /** A golden lotus on a knot of hair, as Taoists wear it. */
  lotus(c, { trim, hair = HAIR }) {
    shape(c, hair, 'M-12 -50Q-16 -70 0 -72Q16 -70 12 -50Z');
    line(c, INK, 'M-32 -60L32 -66', 5.4);
    line(c, '#8fe0b4', 'M-32 -60L32 -66', 2.8);
    paired(c, () => shape(c, vertical(c, -76, -48, shade(trim, 1.5), trim), 'M0 -48Q24 -48 22 -70Q14 -68 8 -58Z', 1.8));
    shape(c, vertical(c, -82, -48, '#fff6d0', trim), 'M0 -48Q-13 -62 0 -82Q13 -62 0 -48Z', 1.8);
  },
  /** A minister's cap with ridges. */
  ridges(c, { trim, dark }, back) {
    shape(
      c,
      linear(c, -24, 0, 24, 0, [0, shade(dark, 1.4)], [1, shade(dark, 0.8)]),
      'M-19 -44L-27 -78Q0 -92 27 -78L19 -44Q0 -52 -19 -44Z',
    );
    line(c, trim, 'M-16 -80L-11 -50M0 -84L0 -50M16 -80L11 -50', 3);
    line(c, INK, 'M-26 -40Q-34 -24 -28 -8M26 -40Q34 -24 28 -8', 2);
    headband(c, shade(dark, 1.25));
    if (!back) gem(c, -43, trim);
  },
  /** An official's cap of black gauze, with stiff wings on both sides. */
  gauze(c, { trim, dark }, back) {
    const black = vertical(c, -78, -34, shade(dark, 1.2), shade(dark, 0.5));
    paired(c, () => shape(c, black, 'M26 -43Q44 -54 59 -49Q64 -42 58 -37Q42 -34 27 -38Z'));
    shape(c, black, 'M-18 -52Q-18 -78 0 -78Q18 -78 18 -52Z');
    dome(c, black, -34);
    if (!back) part(c, trim, () => c.roundRect(-6, -55, 12, 11, 3), 1.8);
  },
  /** A turban. */
  turban(c, { trim }, back) {
    shape(
      c,
      vertical(c, -74, -32, shade(trim, 1.3), shade(trim, 0.75)),
      'M-33 -29Q-44 -58 -18 -69Q0 -78 18 -69Q44 -58 33 -29Q0 -46 -33 -29Z',
    );
    line(c, shade(trim, 0.5), 'M-34 -44Q-6 -70 20 -68M-33 -36Q4 -56 33 -54M-18 -68Q14 -62 35 -44', 2);
    if (!back) shape(c, shade(trim, 0.8), 'M-8 -50L8 -56L10 -44L-6 -40Z', 1.8);
  },
  /** A band with bright feathers, as worn in the south. */
  feathers(c, { trim, hair = HAIR }, back) {
    shape(c, hair, 'M-30 -32Q-34 -60 0 -62Q34 -60 30 -32Q0 -46 -30 -32Z');
    for (const [angle, colour] of [
      [-0.95, '#2f9a8a'],
      [0.95, '#2f9a8a'],
      [-0.5, '#e8503a'],
      [0.5, '#e8503a'],
      [0, '#ffc23a'],
    ] as const) {
      c.save();
      c.translate(0, -40);
      c.rotate(angle);
      shape(c, vertical(c, -58, -8, colour, shade(colour, 0.6)), 'M-3 -8Q-13 -40 0 -58Q13 -40 3 -8Z');
      line(c, 'rgba(255,250,230,.7)', 'M0 -12L0 -48', 1.4);
      c.restore();
    }
    headband(c, trim);
    if (!back) disc(c, '#fff8e4', 0, -43, 4.4, 1.8);
  },
  /** A golden phoenix with hanging pearls. */
  phoenix(c, { hair = HAIR, trim }, back) {
    shape(c, hair, 'M-22 -46Q-24 -74 0 -76Q24 -74 22 -46Z');
    paired(c, () => {
      shape(
        c,
        vertical(c, -84, -44, '#fff0b0', '#dc9a2a'),
        'M4 -50Q12 -74 38 -84Q32 -74 38 -70Q30 -66 33 -60Q22 -56 24 -48Q12 -44 4 -50Z',
        1.8,
      );
      line(c, '#f0c060', 'M31 -60L31 -34', 1.6);
      for (const y of [-52, -44, -36]) disc(c, '#fffdf4', 31, y, 2.5, 1);
    });
    shape(
      c,
      vertical(c, -92, -46, '#fff6d0', '#e8a838'),
      'M0 -46Q-12 -58 -4 -74Q-7 -82 0 -90Q7 -82 4 -74Q12 -58 0 -46Z',
      1.8,
    );
    if (!back) disc(c, trim, 0, -58, 3.6, 1.4);
  },
  /** A long, high ponytail. */
  tail(c, { hair = HAIR, trim }) {
    shape(
      c,
      vertical(c, -88, 0, shade(hair, 1.3), hair),
      'M6 -58Q14 -88 38 -80Q62 -66 50 -26Q48 -10 56 0Q34 -4 36 -28Q40 -52 18 -52Z',
    );
    shape(c, trim, 'M2 -64L-14 -76L-12 -56ZM10 -64L24 -78L24 -58Z', 1.8);
    disc(c, shade(trim, 1.2), 6, -62, 6);
  },
  /** Two rings of hair, high on the head. */
  loops(c, { hair = HAIR, trim }, back) {
    paired(c, () => {
      line(c, INK, 'M8 -54C4 -88 30 -96 32 -74C33 -62 22 -54 16 -50', 11.5);
      line(c, shade(hair, 1.12), 'M8 -54C4 -88 30 -96 32 -74C33 -62 22 -54 16 -50', 7.5);
      disc(c, trim, 24, -48, 4.2, 1.6);
      line(c, trim, 'M26 -45Q36 -34 34 -18', 2.6);
    });
    if (!back) blossom(c, 0, -54, trim);
  },
  /** Hair piled to one side under a large peony. */
  peony(c, { hair = HAIR, trim, robe }) {
    shape(
      c,
      vertical(c, -90, -44, shade(hair, 1.3), hair),
      'M-24 -46Q-22 -72 2 -78Q26 -92 36 -74Q40 -58 24 -46Q0 -54 -24 -46Z',
    );
    line(c, shade(hair, 1.45), 'M-14 -56Q0 -74 26 -78M-2 -54Q12 -66 32 -68', 1.8);
    line(c, '#ffd45e', 'M28 -80L42 -86L42 -66', 2.4);
    disc(c, '#fffdf4', 42, -64, 3, 1.2);
    c.save();
    c.translate(-17, -56);
    c.scale(1.8, 1.8);
    blossom(c, 0, 0, shade(robe, 1.35));
    c.restore();
    disc(c, trim, -2, -50, 3.6, 1.4);
  },
  /** A comb in the shape of the moon. */
  moonlit(c, { hair = HAIR, trim }, back) {
    shape(
      c,
      vertical(c, -106, -46, '#fffdf0', '#ffd470'),
      'M-34 -54Q-46 -84 -22 -104Q-26 -76 0 -72Q26 -76 22 -104Q46 -84 34 -54Q0 -40 -34 -54Z',
    );
    paired(c, () => {
      shape(c, shade(hair, 1.12), 'M2 -50Q4 -76 18 -76Q32 -70 26 -46Z');
      line(c, '#ffd45e', 'M29 -50L32 -24', 1.8);
      for (const y of [-42, -33, -24]) disc(c, trim, 29 + (y + 50) / 9, y, 2.7, 1.1);
    });
    shape(c, shade(hair, 1.2), 'M-10 -52Q-14 -86 0 -88Q14 -86 10 -52Z');
    if (!back) blossom(c, 0, -55, trim);
  },
  /** Two braids over the shoulders. */
  braids(c, { hair = HAIR, trim }, back) {
    paired(c, () => {
      fluff(c, shade(hair, 1.2), [
        [31, -18, 7],
        [34, -7, 6.6],
        [35, 4, 6],
        [34, 14, 5],
      ]);
      disc(c, trim, 34, 20, 3.8, 1.6);
      disc(c, shade(hair, 1.15), 22, -56, 10);
    });
    headband(c, trim);
    if (!back) gem(c, -43, '#3fa860');
  },
  /** A veil of silk from a small crown. */
  veil(c, { hair = HAIR, trim }, back) {
    shape(c, hair, 'M-14 -52Q-14 -76 0 -76Q14 -76 14 -52Z');
    shape(
      c,
      'rgba(255,255,255,.78)',
      'M-30 -6Q-44 -64 0 -80Q44 -64 30 -6Q48 -4 44 18Q36 -2 38 -20Q34 -56 0 -60Q-34 -56 -38 -20Q-36 -2 -44 18Q-48 -4 -30 -6Z',
      1.6,
    );
    shape(c, '#ffd45e', 'M-16 -54L-18 -66L-8 -61L0 -74L8 -61L18 -66L16 -54Q0 -60 -16 -54Z', 1.8);
    if (!back) disc(c, trim, 0, -62, 3, 1.2);
  },
  /** An inventor's kerchief with a magnifying glass. */
  kerchief(c, { trim, robe }, back) {
    shape(c, trim, 'M20 -56L42 -70L40 -54L46 -42L24 -48Z');
    dome(c, vertical(c, -66, -34, shade(trim, 1.25), shade(trim, 0.8)));
    for (const [x, y] of [
      [-17, -48],
      [17, -50],
      [-6, -57],
      [8, -58],
    ] as const)
      disc(c, '#fff6e0', x, y, 2.2, 0.4);
    if (back) return;
    line(c, shade(robe, 0.5), 'M-30 -36Q0 -50 30 -36', 5);
    for (const x of [-9, 9]) disc(c, radial(c, x - 2, -46, 9, [0, '#ffffff'], [1, '#6fc4dc']), x, -43, 7.6, 3);
  },
  /** A veteran's helmet with a roll of cloth and a crescent moon. */
  moon(c, { trim, dark }, back) {
    paired(c, () => shape(c, shade(dark, 1.25), 'M23 -36Q22 -12 30 0Q42 -14 32 -36Z'));
    dome(c, metal(c, shade(dark, 1.3)));
    shape(
      c,
      vertical(c, -92, -48, '#fff6d0', trim),
      'M0 -50Q-34 -52 -32 -92Q-22 -66 0 -64Q22 -66 32 -92Q34 -52 0 -50Z',
    );
    if (!back) headband(c, trim);
  },
} satisfies Record<string, Hat>;

export type HatName = keyof typeof HATS;
