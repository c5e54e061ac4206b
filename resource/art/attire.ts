import { Path2D } from '@napi-rs/canvas';
import { beastHead } from './beasts';
import { type Context, lettering } from './brush';
import { bronze, GLEAM, gold, steel, tinted } from './materials';
import { disc, INK, line, part, shape } from './parts';

const RED = '#c8321e';

/** A function that returns the fill of a material. */
type Material = typeof steel;
const blackCloth: Material = c => tinted(c, '#3c4a70');

/** Draws rows of small plates on cords within the current clip. */
function lamellae(c: Context, top: number, bottom: number, step: number): void {
  for (let [y, row] = [top, 0]; y <= bottom; y += step, row++) {
    line(c, 'rgba(36,21,13,.75)', `M0 ${y}L100 ${y}`, 2.2);
    for (let x = row % 2 ? 0 : step / 2; x <= 100; x += step)
      line(c, 'rgba(36,21,13,.5)', `M${x} ${y}L${x} ${y + step}`, 1.8);
    for (let x = row % 2 ? step / 2 : 0; x <= 100; x += step) disc(c, RED, x, y + step * 0.3, 1.2, 0.1);
  }
}

/** Draws a plate with rows of lamellae that end at its edge. */
function plated(c: Context, fill: ReturnType<typeof steel>, path: string, step = 10): void {
  shape(c, fill, path, 4.4);
  c.save();
  c.clip(new Path2D(path));
  lamellae(c, 8, 98, step);
  c.restore();
  line(c, INK, path, 4);
}

/** Draws a straight blade with a ring at its end. */
function blade(c: Context, turn: number, metal = steel): void {
  c.save();
  c.translate(50, 50);
  c.rotate(turn);
  shape(c, metal(c), 'M-7 20L-7 -46L7 -60L7 20Z', 4.2);
  line(c, 'rgba(60,72,90,.7)', 'M2 16L2 -48', 2.4);
  part(c, gold(c), () => c.roundRect(-14, 18, 28, 8, 3), 3.6);
  part(c, tinted(c, '#8c2418'), () => c.rect(-5, 26, 10, 20), 3.6);
  line(c, 'rgba(255,220,140,.8)', 'M-4 31L4 34M-4 37L4 40', 2.4);
  disc(c, gold(c), 0, 53, 9, 3.6);
  disc(c, INK, 0, 53, 3.4, 0.1);
  c.restore();
}

/** Draws a crown over a hair knot, held by a pin. */
function crown(c: Context, colour: string, stone: string): void {
  line(c, INK, 'M4 68L96 60', 10);
  line(c, '#ffd45e', 'M5 68L95 60', 5);
  disc(c, stone, 94, 60, 6.4, 3);
  shape(
    c,
    tinted(c, colour),
    'M18 88Q12 54 20 28Q30 42 34 38Q36 18 50 4Q64 18 66 38Q70 42 80 28Q88 54 82 88Q50 98 18 88Z',
    4.6,
  );
  line(c, 'rgba(255,236,170,.9)', 'M22 76Q50 86 78 76', 4);
  disc(c, tinted(c, stone), 50, 50, 12, 4);
  disc(c, '#ffffff', 46.5, 46, 3, 0.1);
}

/** Draws a brocade gown with a letter on it. */
function gown(c: Context, colour: string, sash: string, word: string): void {
  shape(c, tinted(c, colour), 'M34 10L66 10L96 34L88 60L74 52L80 92L20 92L26 52L12 60L4 34Z', 4.4);
  line(c, INK, 'M36 11L58 50L58 90M64 11L50 36', 10);
  line(c, '#ffd45e', 'M36 11L58 50L58 90M64 11L50 36', 5.4);
  part(c, tinted(c, sash), () => c.rect(24, 54, 53, 10), 3.6);
  for (const [x, y] of [
    [20, 38],
    [80, 38],
    [36, 78],
  ] as const)
    lettering(c, word, x, y, 19, '#fff0c0');
}

/** Clothes, armour and weapons, each painted on a field of 100 by 100. */
export const ATTIRE = {
  armor(c, metal = steel) {
    for (const side of [1, -1]) {
      c.save();
      c.translate(side < 0 ? 100 : 0, 0);
      c.scale(side, 1);
      plated(c, bronze(c), 'M28 12Q8 14 4 34L8 54L27 48Z', 9);
      c.restore();
    }
    plated(c, metal(c), 'M27 10L40 8Q50 20 60 8L73 10L77 56L73 92L27 92L23 56Z');
    line(c, RED, 'M34 9L36 40M66 9L64 40', 6);
    part(c, tinted(c, RED), () => c.roundRect(22, 56, 56, 11, 3), 3.6);
    disc(c, gold(c), 50, 61.5, 9, 3.6);
  },
  helmet(c, metal = steel) {
    shape(c, tinted(c, RED), 'M50 22Q22 18 26 2Q44 -2 50 14Q58 -4 78 4Q78 20 50 22Z', 3.8);
    plated(c, bronze(c), 'M14 56L86 56L92 90L72 96L66 70L34 70L28 96L8 90Z', 9);
    shape(c, metal(c), 'M16 58Q14 20 50 16Q86 20 84 58Z', 4.4);
    line(c, 'rgba(36,21,13,.55)', 'M50 18L50 50M33 24Q28 38 29 52M67 24Q72 38 71 52', 3);
    part(c, gold(c), () => c.roundRect(11, 50, 78, 13, 5), 4);
    disc(c, tinted(c, RED), 50, 55, 9, 3.6);
    line(c, GLEAM, 'M24 44Q26 30 36 25', 3.4);
  },
  /** Boots with white soles, by default of black cloth. */
  boots(c, cloth = blackCloth) {
    const leg = 'M12 14L46 10L46 50Q74 56 74 80L8 80Q14 50 12 14Z';
    for (const [x, y, shadow] of [
      [22, -6, 'rgba(10,12,24,.32)'],
      [0, 4, 'rgba(0,0,0,0)'],
    ] as const) {
      c.save();
      c.translate(x, y);
      shape(c, '#fff8e8', 'M8 78L72 78Q78 90 68 92L10 92Q6 88 8 78Z', 4);
      shape(c, cloth(c), leg, 4.4);
      shape(c, shadow, leg, 4.4);
      part(c, gold(c), () => c.rect(11, 12, 36, 10), 3.4);
      line(c, '#ffd45e', 'M30 66Q38 54 46 62Q54 68 60 62', 3.4);
      c.restore();
    }
  },
  sword: (c, metal = steel) => blade(c, 0.76, metal),
  /** Two crossed swords. */
  duel(c) {
    blade(c, -0.76);
    blade(c, 0.76);
  },
  crown: c => crown(c, '#f0b02c', RED),
  /** Crown of the nobility, for the VIP levels. */
  vip: c => crown(c, '#9a5ad8', '#ffd45e'),
  /** A shield with a tiger's face. */
  shield(c) {
    shape(c, gold(c), 'M22 6Q50 -2 78 6L90 18L86 74Q74 92 50 98Q26 92 14 74L10 18Z', 4.6);
    shape(c, tinted(c, '#8c2418'), 'M26 14Q50 7 74 14L81 22L78 70Q68 84 50 89Q32 84 22 70L19 22Z', 3.4);
    c.save();
    c.translate(50, 52);
    c.scale(0.29, 0.29);
    beastHead(c, '白虎');
    c.restore();
  },
  gown: c => gown(c, RED, '#2f5f9c', '福'),
  /** A fur gown. */
  fur: c => gown(c, '#7a5238', '#3a2416', '貂'),
  /** The gown of a dancer. */
  robe: c => gown(c, '#e87aa8', '#5ab8d8', '羽'),
} satisfies Record<string, (c: Context, stuff?: Material) => void>;
