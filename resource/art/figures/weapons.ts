import { type Context, linear, shade, TURN } from '../brush';
import { disc, INK, line, paired, part, shape, vertical } from '../parts';

/** How a weapon strikes, which decides its movement and its hit effect. `shot` bends a bow, so crossbows `thrust`. */
export type AttackType = 'cut' | 'thrust' | 'shot' | 'magic';

/** Distance from the hand to the tip of a sword. */
export const SWORD_LENGTH = 68;

export interface Weapon {
  attack: AttackType;
  /** Distance from the hand to the tip. The default is that of a sword. */
  length?: number;
  /** Draws the weapon upright, with the hand at the origin. `pull` is how far a bow is drawn, from 0 to 1. */
  draw(c: Context, trim: string, pull?: number): void;
}

const steel = (c: Context, y0: number, y1: number) =>
  linear(c, -14, y0, 14, y1, [0, '#ffffff'], [0.5, '#cfd6de'], [1, '#7f8b9a']);

/** Draws a shaft. */
function pole(c: Context, top: number, bottom: number, color = '#7c2f1c'): void {
  part(c, linear(c, -3, 0, 3, 0, [0, color], [0.45, '#c9704a'], [1, shade(color, 0.6)]), () =>
    c.roundRect(-2.6, top, 5.2, bottom - top, 2.5),
  );
  for (const y of [top + 2, bottom - 8]) part(c, '#e9b84a', () => c.roundRect(-3.8, y, 7.6, 7, 2), 2);
}

function tassel(c: Context, y: number, color = '#d2331f'): void {
  part(
    c,
    linear(c, 0, y, 0, y + 18, [0, '#ff7a4e'], [1, color]),
    () => {
      c.moveTo(-5, y);
      c.quadraticCurveTo(-12, y + 12, -7, y + 18);
      c.quadraticCurveTo(0, y + 13, 7, y + 18);
      c.quadraticCurveTo(12, y + 12, 5, y);
    },
    2,
  );
}

/** Draws an arrow on the string, pointing to the right. */
function arrow(c: Context, tail: number): void {
  line(c, INK, `M${tail} 0L${tail + 52} 0`, 5);
  line(c, '#d8a45c', `M${tail} 0L${tail + 52} 0`, 2);
  shape(c, '#e8eef4', `M${tail + 64} 0L${tail + 48} -7L${tail + 52} 0L${tail + 48} 7Z`, 2);
  shape(c, '#d8452c', `M${tail + 12} 0L${tail} -6L${tail + 4} 0L${tail} 6Z`, 1.6);
}

function hilt(c: Context, trim: string): void {
  part(c, '#5a2c18', () => c.roundRect(-3, -4, 6, 16, 2.5), 2.2);
  part(c, trim, () => c.arc(0, 14, 4, 0, TURN), 2);
  part(c, trim, () => c.roundRect(-9, -8, 18, 5.5, 2.5), 2.2);
}

function straightSword(c: Context, trim: string): void {
  part(c, steel(c, -66, -8), () => {
    c.moveTo(-5, -8);
    c.lineTo(-4.4, -58);
    c.lineTo(0, -68);
    c.lineTo(4.4, -58);
    c.lineTo(5, -8);
  });
  c.strokeStyle = 'rgba(80,90,104,.7)';
  c.lineWidth = 1.4;
  c.beginPath();
  c.moveTo(0, -10);
  c.lineTo(0, -60);
  c.stroke();
  hilt(c, trim);
}

export const WEAPONS = {
  /** A crescent blade on a long shaft. */
  guandao: {
    attack: 'cut',
    length: 118,
    draw(c) {
      pole(c, -62, 46, '#3d5a36');
      part(c, steel(c, -118, -58), () => {
        c.moveTo(-5, -58);
        c.quadraticCurveTo(-7, -78, -13, -84);
        c.lineTo(-6, -86);
        c.quadraticCurveTo(-8, -106, 5, -120);
        c.quadraticCurveTo(26, -100, 22, -80);
        c.quadraticCurveTo(19, -66, 5, -58);
      });
      part(
        c,
        '#e9b84a',
        () => {
          c.moveTo(-3, -64);
          c.quadraticCurveTo(0, -80, 4, -96);
          c.quadraticCurveTo(8, -80, 6, -64);
        },
        1.6,
      );
      tassel(c, -58);
    },
  },
  spear: {
    attack: 'thrust',
    length: 110,
    draw(c) {
      pole(c, -74, 46);
      part(c, steel(c, -106, -74), () => {
        c.moveTo(-2.5, -74);
        c.quadraticCurveTo(-10, -86, 0, -110);
        c.quadraticCurveTo(10, -86, 2.5, -74);
      });
      tassel(c, -74);
    },
  },
  /** A spear with a wave-shaped blade. */
  serpent: {
    attack: 'thrust',
    length: 116,
    draw(c) {
      pole(c, -66, 46, '#2c2a32');
      part(c, steel(c, -116, -66), () => {
        c.moveTo(-4, -66);
        c.bezierCurveTo(-15, -78, 5, -82, -6, -94);
        c.bezierCurveTo(-13, -102, 0, -106, 0, -118);
        c.bezierCurveTo(10, -108, 2, -102, 8, -94);
        c.bezierCurveTo(15, -84, -1, -80, 4, -66);
      });
      tassel(c, -66);
    },
  },
  /** A halberd: the point of a spear between two crescent blades. */
  halberd: {
    attack: 'cut',
    length: 112,
    draw(c, trim) {
      pole(c, -70, 46, '#8c2418');
      for (const side of [-1, 1]) {
        part(c, steel(c, -98, -62), () => {
          c.moveTo(side * 2, -76);
          c.lineTo(side * 11, -80);
          c.quadraticCurveTo(side * 12, -94, side * 20, -100);
          c.quadraticCurveTo(side * 27, -80, side * 18, -60);
          c.quadraticCurveTo(side * 13, -68, side * 2, -70);
        });
      }
      part(c, steel(c, -122, -72), () => {
        c.moveTo(-4, -72);
        c.lineTo(-6, -98);
        c.lineTo(0, -122);
        c.lineTo(6, -98);
        c.lineTo(4, -72);
      });
      part(c, trim, () => c.arc(0, -74, 4.5, 0, TURN), 2);
      tassel(c, -68);
    },
  },
  sword: { attack: 'cut', draw: straightSword },
  /** Two swords, one behind the other. */
  twins: {
    attack: 'cut',
    draw(c, trim) {
      c.save();
      c.rotate(0.5);
      straightSword(c, trim);
      c.restore();
      straightSword(c, trim);
    },
  },
  saber: {
    attack: 'cut',
    draw(c, trim) {
      part(c, steel(c, -68, -8), () => {
        c.moveTo(-5, -8);
        c.quadraticCurveTo(-7, -40, 0, -64);
        c.quadraticCurveTo(4, -68, 11, -70);
        c.quadraticCurveTo(13, -40, 6, -8);
      });
      hilt(c, trim);
      c.strokeStyle = '#d2331f';
      c.lineWidth = 3;
      c.beginPath();
      c.moveTo(0, 17);
      c.quadraticCurveTo(8, 24, 2, 32);
      c.stroke();
    },
  },
  axe: {
    attack: 'cut',
    length: 94,
    draw(c, trim) {
      pole(c, -82, 34);
      part(c, steel(c, -92, -44), () => {
        c.moveTo(2, -76);
        c.quadraticCurveTo(16, -80, 27, -96);
        c.quadraticCurveTo(40, -66, 27, -40);
        c.quadraticCurveTo(16, -54, 2, -58);
      });
      part(c, trim, () => c.roundRect(-6, -78, 12, 22, 3), 2.2);
    },
  },
  /** A melon hammer. */
  hammer: {
    attack: 'cut',
    length: 80,
    draw(c, trim) {
      pole(c, -48, 26);
      part(c, linear(c, -16, -80, 16, -44, [0, '#f2e2b8'], [0.5, trim], [1, shade(trim, 0.45)]), () =>
        c.ellipse(0, -62, 19, 18, 0, 0, TURN),
      );
      c.strokeStyle = 'rgba(36,21,13,.55)';
      c.lineWidth = 2;
      for (const bend of [-11, 0, 11]) {
        c.beginPath();
        c.moveTo(0, -80);
        c.quadraticCurveTo(bend * 1.7, -62, 0, -44);
        c.stroke();
      }
    },
  },
  bow: {
    attack: 'shot',
    draw(c, trim, pull = 0) {
      c.strokeStyle = '#f6efdc';
      c.lineWidth = 1.4;
      c.beginPath();
      c.moveTo(-12, -44);
      c.lineTo(-12 - pull * 20, 0);
      c.lineTo(-12, 44);
      c.stroke();
      if (pull) arrow(c, -12 - pull * 20);
      for (const [width, color] of [
        [8, INK],
        [4.4, '#b5652c'],
      ] as const) {
        c.lineWidth = width;
        c.lineCap = 'round';
        c.strokeStyle = color;
        c.beginPath();
        c.moveTo(-12, -46);
        c.quadraticCurveTo(-6, -36, 4, -26);
        c.quadraticCurveTo(14, 0, 4, 26);
        c.quadraticCurveTo(-6, 36, -12, 46);
        c.stroke();
      }
      part(c, trim, () => c.roundRect(3, -8, 10, 16, 3), 2);
    },
  },
  /** A fan of white feathers. */
  plumes: {
    attack: 'magic',
    draw(c, trim) {
      part(c, '#8a5a2c', () => c.roundRect(-2.4, -8, 4.8, 26, 2), 2);
      for (const angle of [-0.95, 0.95, -0.62, 0.62, -0.3, 0.3, 0]) {
        c.save();
        c.translate(0, -8);
        c.rotate(angle);
        part(
          c,
          linear(c, 0, -44, 0, 0, [0, '#ffffff'], [1, '#cfd9de']),
          () => {
            c.moveTo(-3, 0);
            c.quadraticCurveTo(-11, -26, 0, -46);
            c.quadraticCurveTo(11, -26, 3, 0);
          },
          2,
        );
        c.restore();
      }
      part(c, trim, () => c.ellipse(0, -8, 8, 5, 0, 0, TURN), 2);
    },
  },
  /** A round silk fan. */
  fan: {
    attack: 'magic',
    draw(c, trim) {
      part(c, '#8a5a2c', () => c.roundRect(-2, -10, 4, 30, 2), 2);
      part(c, linear(c, 0, -54, 0, -10, [0, '#fffaf0'], [1, '#ffd3dc']), () => c.ellipse(0, -30, 20, 22, 0, 0, TURN));
      c.strokeStyle = trim;
      c.lineWidth = 2;
      c.beginPath();
      c.ellipse(0, -30, 15.5, 17.5, 0, 0, TURN);
      c.stroke();
      for (const [x, y] of [
        [-4, -28],
        [4, -28],
        [0, -35],
      ] as const) {
        c.fillStyle = '#e0637d';
        c.beginPath();
        c.arc(x, y, 4, 0, TURN);
        c.fill();
      }
    },
  },
  /** A staff with a pearl between flames, and with rings. */
  staff: {
    attack: 'magic',
    length: 104,
    draw(c, trim) {
      pole(c, -68, 46, '#7a5a24');
      for (const x of [-10, 10])
        part(
          c,
          '#ffd45e',
          () => {
            c.arc(x, -62, 5.6, 0, TURN);
            c.arc(x, -62, 2.6, 0, -TURN, true);
          },
          1.4,
        );
      shape(c, trim, 'M0 -104Q6 -98 8 -93L16 -96Q19 -76 5 -67L-5 -67Q-19 -76 -16 -96L-8 -93Q-6 -98 0 -104Z', 2.6);
      part(c, '#ffd45e', () => c.roundRect(-8, -70, 16, 6, 2), 2.2);
      part(c, linear(c, 0, -90, 0, -74, [0, '#fff6c8'], [1, '#ff9a3a']), () => c.arc(0, -82, 6.6, 0, TURN), 2);
    },
  },
  /** Half unrolled bamboo slips. */
  slips: {
    attack: 'magic',
    draw(c) {
      for (let i = -3; i <= 3; i++) {
        part(c, i % 2 ? '#e8cf92' : '#f6e3b2', () => c.roundRect(i * 7 - 3.5, -34 + Math.abs(i), 7, 34, 1.5), 1.8);
      }
      c.strokeStyle = '#8c2418';
      c.lineWidth = 2;
      for (const y of [-26, -10]) {
        c.beginPath();
        c.moveTo(-24, y);
        c.lineTo(24, y);
        c.stroke();
      }
    },
  },
  /** A pear-shaped lute. */
  lute: {
    attack: 'magic',
    draw(c, trim) {
      part(c, '#5a2c18', () => c.roundRect(-3.5, -62, 7, 34, 3));
      part(c, linear(c, -18, 0, 18, 0, [0, '#e9a05a'], [1, '#9c5220']), () => {
        c.moveTo(-4, -34);
        c.bezierCurveTo(-26, -14, -24, 16, 0, 17);
        c.bezierCurveTo(24, 16, 26, -14, 4, -34);
      });
      part(c, trim, () => c.roundRect(-9, 2, 18, 4, 2), 1.6);
      c.strokeStyle = '#fff3d2';
      c.lineWidth = 1;
      for (const x of [-2.4, 0, 2.4]) {
        c.beginPath();
        c.moveTo(x, -56);
        c.lineTo(x, 3);
        c.stroke();
      }
    },
  },
  /** A healer's gourd on a stick. */
  gourd: {
    attack: 'magic',
    length: 84,
    draw(c) {
      pole(c, -64, 46, '#7a5a34');
      part(c, linear(c, -10, -80, 10, -40, [0, '#ffd98a'], [1, '#c9762a']), () => {
        c.arc(9, -62, 8, Math.PI * 0.8, Math.PI * 2.2);
        c.arc(9, -46, 12, -Math.PI * 0.25, Math.PI * 1.25);
      });
      part(c, '#d2331f', () => c.roundRect(3, -57, 12, 4, 2), 1.6);
    },
  },
  /** A spear with a single crescent blade at its side. */
  crescent: {
    attack: 'cut',
    length: 118,
    draw(c, trim) {
      pole(c, -80, 46, '#24506c');
      line(c, INK, 'M0 -86L22 -86M0 -70L22 -70', 7);
      line(c, '#dfe5ec', 'M0 -86L22 -86M0 -70L22 -70', 3);
      shape(c, steel(c, -108, -46), 'M8 -112Q54 -78 8 -44Q26 -78 8 -112Z');
      shape(c, steel(c, -124, -72), 'M-5 -74L-8 -94L0 -124L8 -94L5 -74Z');
      disc(c, trim, 0, -70, 5);
    },
  },
  /** Two short halberds, one behind the other. */
  pair: {
    attack: 'cut',
    length: 84,
    draw(c, trim) {
      for (const angle of [0.62, 0]) {
        c.save();
        c.rotate(angle);
        pole(c, -56, 22, '#3a2a24');
        shape(c, steel(c, -86, -40), 'M-4 -54L0 -86L4 -54ZM3 -62Q14 -62 20 -74Q28 -56 20 -40Q14 -50 3 -50Z');
        disc(c, trim, 0, -55, 4);
        c.restore();
      }
    },
  },
  /** An iron rod with many joints. */
  rod: {
    attack: 'cut',
    length: 80,
    draw(c, trim) {
      for (let i = 0; i < 7; i++)
        part(c, steel(c, -80, -8), () => c.roundRect(i * 0.4 - 5, -17 - i * 9, 10 - i * 0.8, 9, 2.5), 2);
      shape(c, trim, 'M-2 -70L0 -82L4 -70Z');
      hilt(c, trim);
    },
  },
  /** A club with iron thorns. */
  mace: {
    attack: 'cut',
    length: 94,
    draw(c, trim) {
      pole(c, -34, 40, '#5a3a20');
      paired(c, () => shape(c, '#e8ecf2', 'M8 -88L20 -92L11 -78L23 -74L11 -64L22 -58L10 -50L18 -42L6 -38Z', 1.8));
      part(c, linear(c, -12, 0, 12, 0, [0, shade(trim, 1.3)], [1, shade(trim, 0.5)]), () =>
        c.roundRect(-11, -96, 22, 64, 10),
      );
      for (const y of [-82, -66, -50]) disc(c, '#ffffff', 0, y, 3, 1.6);
    },
  },
  trident: {
    attack: 'thrust',
    length: 114,
    draw(c, trim) {
      pole(c, -72, 46, '#2f5a6a');
      shape(
        c,
        steel(c, -114, -70),
        'M-4 -70L-4 -80Q-22 -80 -22 -106L-13 -96Q-12 -88 -4 -88L-4 -100L0 -118L4 -100L4 -88Q12 -88 13 -96L22 -106Q22 -80 4 -80L4 -70Z',
      );
      disc(c, trim, 0, -74, 4.5);
    },
  },
  /** A lance with a banner. */
  banner: {
    attack: 'thrust',
    length: 120,
    draw(c, trim) {
      pole(c, -98, 46, '#6a4a24');
      shape(
        c,
        vertical(c, -98, -44, shade(trim, 1.2), shade(trim, 0.75)),
        'M3 -98Q20 -104 42 -94L34 -80L44 -64L32 -52Q18 -58 3 -50Z',
      );
      line(c, '#fff6dd', 'M10 -90Q22 -94 32 -89M10 -58Q20 -62 29 -60', 2.2);
      disc(c, '#fff6dd', 18, -75, 6, 1.6);
      shape(c, steel(c, -122, -96), 'M-5 -98L0 -124L5 -98Z');
    },
  },
  /** A sickle on a long shaft. */
  scythe: {
    attack: 'cut',
    length: 100,
    draw(c, trim) {
      pole(c, -88, 46, '#2c2a32');
      shape(c, steel(c, -104, -60), 'M-4 -92Q24 -112 46 -74Q22 -88 -3 -78Z');
      disc(c, trim, 0, -85, 5);
    },
  },
  /** An iron anchor. */
  anchor: {
    attack: 'cut',
    length: 84,
    draw(c, trim) {
      pole(c, -70, 34, '#4a5a6a');
      shape(
        c,
        steel(c, -86, -40),
        'M-4 -50L-4 -78L4 -78L4 -50Q20 -54 20 -66L14 -64L24 -80L33 -62L27 -64Q26 -40 0 -38Q-26 -40 -27 -64L-33 -62L-24 -80L-14 -64L-20 -66Q-20 -54 -4 -50Z',
      );
      line(c, INK, 'M-7 -88A7 7 0 1 0 7 -88A7 7 0 1 0 -7 -88', 6);
      line(c, trim, 'M-7 -88A7 7 0 1 0 7 -88A7 7 0 1 0 -7 -88', 3);
    },
  },
  /** A crossbow with a magazine. */
  crossbow: {
    attack: 'thrust',
    draw(c, trim) {
      shape(c, '#9a5c2c', 'M-5 20L-5 -44L5 -44L5 20L10 30L0 30Z');
      line(c, '#f6efdc', 'M-32 -24L0 -8L32 -24', 1.4);
      line(c, INK, 'M-32 -24Q-20 -44 0 -40Q20 -44 32 -24', 8);
      line(c, trim, 'M-32 -24Q-20 -44 0 -40Q20 -44 32 -24', 4.4);
      part(c, '#c98a4a', () => c.roundRect(-8, -34, 16, 22, 3));
      shape(c, steel(c, -62, -44), 'M-5 -44L0 -60L5 -44Z', 1.8);
    },
  },
  /** Throwing knives. */
  knives: {
    attack: 'thrust',
    draw(c, trim) {
      for (const angle of [-0.7, 0, 0.7]) {
        c.save();
        c.rotate(angle);
        shape(c, steel(c, -46, -10), 'M-5 -12Q-8 -34 0 -50Q8 -34 5 -12Z', 2);
        part(c, trim, () => c.roundRect(-3, -13, 6, 13, 2), 1.8);
        c.restore();
      }
    },
  },
  /** Two rings with sharp points. */
  rings: {
    attack: 'cut',
    length: 48,
    draw(c, trim) {
      for (const [x, y] of [
        [10, -22],
        [0, -4],
      ] as const) {
        for (let i = 0; i < 8; i++) {
          c.save();
          c.translate(x, y);
          c.rotate((i * Math.PI) / 4);
          shape(c, '#fff6e0', 'M-4 -18L0 -27L4 -18Z', 1.6);
          c.restore();
        }
        part(c, trim, () => {
          c.arc(x, y, 20, 0, TURN);
          c.closePath();
          c.moveTo(x + 12, y);
          c.arc(x, y, 12, 7, 0, true);
        });
      }
    },
  },
  /** A horsehair whisk. */
  whisk: {
    attack: 'magic',
    draw(c, trim) {
      part(c, '#7a3a1c', () => c.roundRect(-2.6, -34, 5.2, 52, 2), 2);
      shape(
        c,
        linear(c, 0, -50, 40, 0, [0, '#ffffff'], [1, '#c4ccd4']),
        'M-3 -32Q-6 -58 16 -56Q40 -50 38 -4Q32 -12 30 -4Q26 -14 22 -6Q22 -34 4 -34Z',
      );
      line(c, '#aab4c0', 'M6 -46Q26 -46 30 -12M8 -40Q22 -36 25 -14', 1.4);
      disc(c, trim, 0, -34, 5);
    },
  },
  /** A writing brush as tall as a man. */
  brush: {
    attack: 'magic',
    draw(c, trim) {
      part(c, linear(c, -4, 0, 4, 0, [0, '#f0d8a0'], [1, '#a8742e']), () => c.roundRect(-4, -62, 8, 100, 3));
      part(c, trim, () => c.roundRect(-6, -68, 12, 10, 3));
      shape(c, vertical(c, -98, -68, '#15121c', '#fffaf0'), 'M-6 -68Q-16 -82 0 -102Q12 -84 6 -68Z');
      line(c, '#d2331f', 'M0 38Q8 44 3 52', 2.4);
    },
  },
  flute: {
    attack: 'magic',
    draw(c, trim) {
      c.save();
      c.rotate(0.5);
      part(c, linear(c, -4, 0, 4, 0, [0, '#c8f0d0'], [1, '#3f9a6a']), () => c.roundRect(-4, -62, 8, 84, 4));
      for (const y of [-46, -36, -26, -16]) disc(c, INK, 0, y, 1.6, 0.4);
      part(c, trim, () => c.roundRect(-5, -8, 10, 5, 2), 1.8);
      line(c, '#d2331f', 'M0 20Q12 28 4 42', 3);
      c.restore();
    },
  },
  abacus: {
    attack: 'magic',
    draw(c, trim) {
      part(c, '#8a4a22', () => c.roundRect(-24, -44, 48, 42, 4));
      part(c, '#fff0cc', () => c.roundRect(-19, -39, 38, 32, 2), 1.6);
      for (const x of [-12, -4, 4, 12]) {
        line(c, '#8a4a22', `M${x} -38L${x} -8`, 1.4);
        for (const y of [-33, -20 + (x % 3) * 2, -13]) disc(c, trim, x, y, 3.4, 1.2);
      }
    },
  },
  /** An umbrella of painted oil paper. */
  umbrella: {
    attack: 'magic',
    length: 104,
    draw(c, trim) {
      pole(c, -70, 34, '#8a5a2c');
      shape(
        c,
        vertical(c, -104, -64, shade(trim, 1.35), trim),
        'M-44 -62Q-34 -100 0 -104Q34 -100 44 -62Q32 -70 22 -62Q11 -70 0 -62Q-11 -70 -22 -62Q-32 -70 -44 -62Z',
      );
      line(c, 'rgba(255,255,255,.75)', 'M0 -102Q-18 -90 -22 -65M0 -102Q18 -90 22 -65', 1.8);
    },
  },
  /** A palace lantern on a rod. */
  lantern: {
    attack: 'magic',
    length: 84,
    draw(c, trim) {
      pole(c, -84, 40, '#6a3a20');
      line(c, INK, 'M0 -84Q18 -90 20 -72', 2.6);
      disc(c, linear(c, 0, -74, 0, -40, [0, '#fff3a0'], [1, trim]), 20, -56, 16);
      line(c, 'rgba(120,40,10,.5)', 'M14 -70Q8 -56 14 -42M26 -70Q32 -56 26 -42', 1.6);
      line(c, '#d2331f', 'M20 -38L20 -26', 3.4);
    },
  },
  /** Silver needles. */
  needles: {
    attack: 'magic',
    draw(c, trim) {
      for (const angle of [-0.6, -0.2, 0.2, 0.6]) {
        c.save();
        c.rotate(angle);
        line(c, INK, 'M0 -4L0 -50', 4.4);
        line(c, '#eef4fa', 'M0 -4L0 -50', 2);
        disc(c, trim, 0, -50, 3.6, 1.6);
        c.restore();
      }
    },
  },
} satisfies Record<string, Weapon>;

export type WeaponName = keyof typeof WEAPONS;
