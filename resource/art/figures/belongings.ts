import { type Context, linear, shade } from '../brush';
import { disc, fluff, INK, line, paired, part, shape, vertical } from '../parts';
import type { Look } from './looks';

/** Objects that a general holds in the other hand, which is at the origin. */
export const HELD = {
  book(c) {
    shape(c, '#2f5a8c', 'M-17 -14L0 -10L17 -14L17 8L0 12L-17 8Z');
    shape(c, '#fffaf0', 'M-14 -16Q-6 -18 0 -12Q6 -18 14 -16L14 4Q6 2 0 8Q-6 2 -14 4Z', 1.8);
    line(c, '#9a8a78', 'M-10 -11L-4 -9M-10 -6L-4 -4M4 -9L10 -11M4 -4L10 -6', 1.4);
  },
  shield(c, trim) {
    disc(c, linear(c, -20, -20, 20, 20, [0, shade(trim, 1.3)], [1, shade(trim, 0.5)]), 0, 0, 22, 2.8);
    disc(c, '#8c2418', 0, 0, 14);
    disc(c, '#ffe9a8', 0, 0, 5.5);
  },
  cup(c) {
    paired(c, () => line(c, '#c98a2e', 'M8 -10L14 -14', 3));
    shape(
      c,
      linear(c, -10, 0, 10, 0, [0, '#ffe9a8'], [1, '#b8761e']),
      'M-11 -14L11 -14Q10 0 3 2L6 10L-6 10L-3 2Q-10 0 -11 -14Z',
    );
    shape(c, '#a82a3c', 'M-8 -13L8 -13L6 -9L-6 -9Z', 0.8);
  },
  /** The jade seal of the emperor, with a corner repaired in gold. */
  seal(c) {
    shape(c, '#c8f4d4', 'M-6 -10Q-8 -20 0 -21Q8 -20 6 -10Z');
    part(c, vertical(c, -11, 10, '#b8f0cc', '#4aa876'), () => c.roundRect(-13, -11, 26, 18, 3));
    shape(c, '#ffd45e', 'M13 7L4 7L13 -1Z', 1.4);
  },
  gourd(c) {
    disc(c, '#f0b04a', 0, -12, 7);
    disc(c, '#e0963a', 0, 2, 11);
    line(c, '#d2331f', 'M-7 -6L7 -6', 3.4);
  },
  /** A swaddled child. */
  child(c) {
    shape(c, '#f2c04a', 'M-13 12Q-18 -8 0 -20Q18 -8 13 12Q0 20 -13 12Z');
    disc(c, '#ffdcba', 0, -5, 8.5, 1.8);
    line(c, INK, 'M-5 -5L-2 -5M2 -5L5 -5', 1.8);
    line(c, '#d2331f', 'M-14 6Q0 13 14 6', 3);
  },
  /** The mechanical wooden ox. */
  ox(c) {
    line(c, INK, 'M-14 8L-14 18M-5 8L-5 18M7 8L7 18M14 8L14 18', 5);
    part(c, '#c98a4a', () => c.roundRect(-18, -8, 34, 18, 5));
    shape(c, '#e0a868', 'M-26 -14L-12 -14L-12 0L-24 0Z');
    line(c, '#fff3d6', 'M-25 -15Q-30 -20 -26 -24M-14 -15Q-9 -20 -13 -24', 3);
    disc(c, '#ffd45e', 4, 0, 5.5, 1.8);
  },
  /** A jumping carp. */
  carp(c) {
    shape(
      c,
      linear(c, -14, 0, 14, 0, [0, '#ffb04a'], [1, '#e8482a']),
      'M-18 -6Q-2 -22 12 -6L22 -14L20 6L10 0Q-4 14 -18 -6Z',
    );
    disc(c, '#ffffff', -10, -7, 2.6, 1.2);
  },
  vial(c) {
    shape(c, vertical(c, -18, 10, '#e8ffd8', '#5aa82e'), 'M-4 -18L4 -18L4 -8Q16 4 8 11L-8 11Q-16 4 -4 -8Z');
    part(c, '#8a5a2c', () => c.roundRect(-5, -23, 10, 6, 2), 1.8);
  },
  /** A flag for orders to the army. */
  flag(c, trim) {
    line(c, INK, 'M0 14L0 -38', 4.4);
    line(c, '#c98a4a', 'M0 14L0 -38', 2);
    shape(c, trim, 'M-1 -38L-27 -30L-1 -18Z');
  },
  peach(c) {
    shape(c, '#4f9a4a', 'M0 -12Q12 -24 18 -14Q10 -8 0 -12Z', 1.6);
    shape(
      c,
      linear(c, -10, -10, 12, 10, [0, '#fff0d8'], [1, '#f0708c']),
      'M0 -12Q16 -14 13 2Q8 12 0 13Q-8 12 -13 2Q-16 -14 0 -12Z',
    );
  },
  map(c) {
    part(c, '#f6e3b2', () => c.rect(-14, -16, 28, 28), 2);
    line(c, '#5a8ab0', 'M-10 4Q-2 -8 10 -10', 2.4);
    line(c, '#d2331f', 'M-7 -9L-2 -4M-2 -9L-7 -4', 2);
    for (const y of [-16, 12]) part(c, '#8c4a24', () => c.roundRect(-18, y - 3, 36, 6, 3), 1.8);
  },
} satisfies Record<string, (c: Context, trim: string) => void>;

interface Worn {
  /** Draws the part behind the body. If the general is seen from behind, this part covers his back. */
  behind?(c: Context, look: Look): void;
  /** Draws the part over robe and shoulders. */
  over?(c: Context, look: Look): void;
}

const flagAt = (c: Context, angle: number, colour: string) => {
  c.save();
  c.translate(0, -62);
  c.rotate(angle);
  line(c, INK, 'M0 0L0 -64', 4);
  shape(c, vertical(c, -64, -34, shade(colour, 1.2), shade(colour, 0.75)), 'M0 -64L25 -54L0 -36Z');
  c.restore();
};

const COLLAR = [-28, -20, -11, 0, 11, 20, 28].map(x => [x, -72 - Math.abs(x) * 0.14, 8] as const);

/** Things that a general wears over the robe or on the back. */
export const WORN: Record<
  'fur' | 'tiger' | 'flags' | 'quiver' | 'ribbons' | 'plumage' | 'beads' | 'bells' | 'bandage' | 'swords',
  Worn
> = {
  fur: { over: c => fluff(c, vertical(c, -84, -62, '#fff6e6', '#bfa285'), COLLAR) },
  /** A tiger's skin over one shoulder. */
  tiger: {
    over(c) {
      shape(
        c,
        linear(c, -30, -80, 10, -30, [0, '#ffc25a'], [1, '#d9822a']),
        'M-34 -66Q-30 -86 -12 -82L24 -50L18 -36Q-8 -46 -34 -66Z',
      );
      line(c, INK, 'M-24 -79L-22 -68M-13 -78L-13 -62M-3 -72L-5 -56M8 -62L4 -50', 3.4);
    },
  },
  /** Four small flags, as generals wear them in the opera. */
  flags: {
    behind(c, { trim }) {
      for (const angle of [-0.95, -0.45, 0.45, 0.95]) flagAt(c, angle, trim);
    },
  },
  quiver: {
    behind(c) {
      c.save();
      c.translate(-24, -66);
      c.rotate(-0.45);
      for (const x of [-6, 0, 6]) {
        line(c, INK, `M${x} 0L${x} -44`, 3);
        shape(
          c,
          x ? '#ffffff' : '#e8503a',
          `M${x} -28L${x - 5} -34L${x - 5} -46L${x} -41L${x + 5} -46L${x + 5} -34Z`,
          1.6,
        );
      }
      part(c, '#8c4a24', () => c.roundRect(-11, -20, 22, 50, 5));
      c.restore();
    },
  },
  /** A floating ribbon of silk. */
  ribbons: {
    behind(c, { trim }) {
      const silk = 'M-30 -40C-76 -60 -58 -128 -8 -146C40 -150 74 -110 48 -66C40 -40 62 -34 66 -14';
      line(c, INK, silk, 10.5);
      line(c, shade(trim, 0.94), silk, 6.5);
      line(c, 'rgba(255,255,255,.55)', silk, 1.6);
    },
  },
  /** A mantle of feathers. */
  plumage: {
    over(c, { trim }) {
      for (const [y, spread] of [
        [-64, 1],
        [-74, 0.8],
      ] as const)
        for (const x of [-34, -23, -12, 12, 23, 34])
          shape(
            c,
            vertical(c, y - 8, y + 16, '#fffdf6', shade(trim, 1.2)),
            `M${x * spread - 7} ${y - 8}Q${x * spread * 1.1} ${y + 24} ${x * spread + 7} ${y - 8}Z`,
            1.8,
          );
    },
  },
  beads: {
    over(c) {
      for (const [i, x] of [-24, -17, -9, 0, 9, 17, 24].entries())
        disc(c, i % 2 ? '#fff3d6' : '#d2452a', x, -58 - (x * x) / 34, 5.4);
    },
  },
  /** Small bells at the belt. */
  bells: {
    over: c =>
      [-22, -8, 8, 22].forEach(x => {
        disc(c, '#ffd45e', x, -31, 6);
        line(c, INK, `M${x} -31L${x} -27`, 2);
      }),
  },
  /** Bandages across the chest. */
  bandage: {
    over(c) {
      line(c, INK, 'M-20 -76L20 -52M-22 -66L12 -48', 9.4);
      line(c, '#fff8ea', 'M-20 -76L20 -52M-22 -66L12 -48', 6);
      line(c, '#d2452a', 'M-4 -66L3 -62', 4);
    },
  },
  swords: {
    behind: c =>
      paired(c, () => {
        line(c, INK, 'M8 -56L40 -112', 9);
        line(c, '#8c3a24', 'M8 -56L40 -112', 5.4);
        line(c, INK, 'M26 -104L44 -94', 7);
        line(c, '#ffd45e', 'M26 -104L44 -94', 3.6);
      }),
  },
};

export type HeldName = keyof typeof HELD;
export type WornName = keyof typeof WORN;
