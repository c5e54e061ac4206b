import { type Context, fade, shade } from './brush';

/** How a weapon strikes: it decides the swing, and what is seen where the blow lands. */
export type Mark = 'cut' | 'thrust' | 'shot' | 'magic';

interface Weapon {
  mark: Mark;
  /** Drawn upright, the hand on the origin. */
  draw(c: Context, trim: string): void;
}

const INK = '#24150d';
type Fill = string | ReturnType<typeof fade>;

export function part(c: Context, fill: Fill, trace: () => void, width = 2.6): void {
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

const steel = (c: Context, y0: number, y1: number) =>
  fade(c, -14, y0, 14, y1, [0, '#ffffff'], [0.5, '#cfd6de'], [1, '#7f8b9a']);

/** A shaft with bronze ends, from above the head to the ground. */
function pole(c: Context, top: number, bottom: number, color = '#7c2f1c'): void {
  part(c, fade(c, -3, 0, 3, 0, [0, color], [0.45, '#c9704a'], [1, shade(color, 0.6)]), () =>
    c.roundRect(-2.6, top, 5.2, bottom - top, 2.5),
  );
  for (const y of [top + 2, bottom - 8]) part(c, '#e9b84a', () => c.roundRect(-3.8, y, 7.6, 7, 2), 2);
}

function tassel(c: Context, y: number, color = '#d2331f'): void {
  part(
    c,
    fade(c, 0, y, 0, y + 18, [0, '#ff7a4e'], [1, color]),
    () => {
      c.moveTo(-5, y);
      c.quadraticCurveTo(-12, y + 12, -7, y + 18);
      c.quadraticCurveTo(0, y + 13, 7, y + 18);
      c.quadraticCurveTo(12, y + 12, 5, y);
    },
    2,
  );
}

function hilt(c: Context, trim: string): void {
  part(c, '#5a2c18', () => c.roundRect(-3, -4, 6, 16, 2.5), 2.2);
  part(c, trim, () => c.arc(0, 14, 4, 0, 7), 2);
  part(c, trim, () => c.roundRect(-9, -8, 18, 5.5, 2.5), 2.2);
}

function straight(c: Context, trim: string): void {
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
  /** The crescent blade on a long shaft. */
  guandao: {
    mark: 'cut',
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
    mark: 'thrust',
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
  /** The wave-shaped spear. */
  serpent: {
    mark: 'thrust',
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
  /** The painted halberd: a spear's point between moon blades. */
  halberd: {
    mark: 'cut',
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
      part(c, trim, () => c.arc(0, -74, 4.5, 0, 7), 2);
      tassel(c, -68);
    },
  },
  sword: { mark: 'cut', draw: straight },
  /** One in each hand, the second behind the first. */
  twins: {
    mark: 'cut',
    draw(c, trim) {
      c.save();
      c.rotate(0.5);
      straight(c, trim);
      c.restore();
      straight(c, trim);
    },
  },
  saber: {
    mark: 'cut',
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
    mark: 'cut',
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
  /** Two melon hammers in one hand would be one too many. */
  hammer: {
    mark: 'cut',
    draw(c, trim) {
      pole(c, -48, 26);
      part(c, fade(c, -16, -80, 16, -44, [0, '#f2e2b8'], [0.5, trim], [1, shade(trim, 0.45)]), () =>
        c.ellipse(0, -62, 19, 18, 0, 0, 7),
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
    mark: 'shot',
    draw(c, trim) {
      c.strokeStyle = '#f6efdc';
      c.lineWidth = 1.4;
      c.beginPath();
      c.moveTo(-12, -44);
      c.lineTo(-12, 44);
      c.stroke();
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
  /** White feathers on a short handle. */
  plumes: {
    mark: 'magic',
    draw(c, trim) {
      part(c, '#8a5a2c', () => c.roundRect(-2.4, -8, 4.8, 26, 2), 2);
      for (const angle of [-0.95, 0.95, -0.62, 0.62, -0.3, 0.3, 0]) {
        c.save();
        c.translate(0, -8);
        c.rotate(angle);
        part(
          c,
          fade(c, 0, -44, 0, 0, [0, '#ffffff'], [1, '#cfd9de']),
          () => {
            c.moveTo(-3, 0);
            c.quadraticCurveTo(-11, -26, 0, -46);
            c.quadraticCurveTo(11, -26, 3, 0);
          },
          2,
        );
        c.restore();
      }
      part(c, trim, () => c.ellipse(0, -8, 8, 5, 0, 0, 7), 2);
    },
  },
  /** A round silk fan. */
  fan: {
    mark: 'magic',
    draw(c, trim) {
      part(c, '#8a5a2c', () => c.roundRect(-2, -10, 4, 30, 2), 2);
      part(c, fade(c, 0, -54, 0, -10, [0, '#fffaf0'], [1, '#ffd3dc']), () => c.ellipse(0, -30, 20, 22, 0, 0, 7));
      c.strokeStyle = trim;
      c.lineWidth = 2;
      c.beginPath();
      c.ellipse(0, -30, 15.5, 17.5, 0, 0, 7);
      c.stroke();
      for (const [x, y] of [
        [-4, -28],
        [4, -28],
        [0, -35],
      ] as const) {
        c.fillStyle = '#e0637d';
        c.beginPath();
        c.arc(x, y, 4, 0, 7);
        c.fill();
      }
    },
  },
  /** A staff with rings, for those who call the thunder. */
  staff: {
    mark: 'magic',
    draw(c, trim) {
      pole(c, -66, 46, '#7a5a24');
      part(c, trim, () => {
        c.arc(0, -82, 16, 0, 7);
        c.arc(0, -82, 9, 0, 7, true);
      });
      part(c, fade(c, 0, -90, 0, -74, [0, '#fff6c8'], [1, '#ff9a3a']), () => c.arc(0, -82, 6, 0, 7), 2);
    },
  },
  /** Bamboo slips, half unrolled. */
  slips: {
    mark: 'magic',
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
    mark: 'magic',
    draw(c, trim) {
      part(c, '#5a2c18', () => c.roundRect(-3.5, -62, 7, 34, 3));
      part(c, fade(c, -18, 0, 18, 0, [0, '#e9a05a'], [1, '#9c5220']), () => {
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
  /** A healer's gourd on a crooked stick. */
  gourd: {
    mark: 'magic',
    draw(c) {
      pole(c, -64, 46, '#7a5a34');
      part(c, fade(c, -10, -80, 10, -40, [0, '#ffd98a'], [1, '#c9762a']), () => {
        c.arc(9, -62, 8, Math.PI * 0.8, Math.PI * 2.2);
        c.arc(9, -46, 12, -Math.PI * 0.25, Math.PI * 1.25);
      });
      part(c, '#d2331f', () => c.roundRect(3, -57, 12, 4, 2), 1.6);
    },
  },
} satisfies Record<string, Weapon>;

export type WeaponName = keyof typeof WEAPONS;
