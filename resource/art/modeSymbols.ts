import { ATTIRE } from './attire';
import { type Context, lettering } from './brush';
import { LETTERED } from './letteredItems';
import { gold, tinted } from './materials';
import { disc, INK, line, part, shape, vertical } from './parts';

/** Draws another picture as a part of this one. */
function placed(c: Context, x: number, y: number, size: number, turn: number, draw: (c: Context) => void): void {
  c.save();
  c.translate(x, y);
  c.rotate(turn);
  c.scale(size, size);
  c.translate(-50, -50);
  draw(c);
  c.restore();
}

const COUNTRIES = [
  ['魏', '#2f5f9c', 18, 58],
  ['吴', '#b8341f', 82, 58],
  ['蜀', '#3f8a52', 50, 42],
] as const;

/** Blocks of the sliding puzzle: letter, colour, position and size in fields of the tray. */
const BLOCKS = [
  ['曹', '#c8321e', 1, 0, 2, 2],
  ['张', '#d8a860', 0, 0, 1, 2],
  ['马', '#d8a860', 3, 0, 1, 2],
  ['关', '#4f9a5c', 1, 2, 2, 1],
  ['赵', '#d8a860', 0, 2, 1, 2],
  ['黄', '#d8a860', 3, 2, 1, 2],
  ['兵', '#f0d8a0', 1, 3, 1, 1],
  ['兵', '#f0d8a0', 2, 3, 1, 1],
] as const;

const STAR = 'M50 2L64 35L99 38L72 61L81 96L50 77L19 96L28 61L1 38L36 35Z';

/** Symbols of the game's modes, each on a field of 100 by 100. */
export const MODE_SYMBOLS = {
  /** A gate in a wall. */
  gatehouse(c) {
    shape(c, vertical(c, 46, 98, '#b8aa94', '#6a5c4c'), 'M4 97L10 52L90 52L96 97Z', 4.4);
    line(
      c,
      'rgba(50,34,20,.45)',
      'M10 66L30 66M70 66L91 66M8 80L28 80M72 80L93 80M20 54L19 65M82 67L83 79M17 81L16 94',
      2.4,
    );
    shape(c, '#2a140a', 'M32 97L32 78Q32 62 50 62Q68 62 68 78L68 97Z', 4);
    shape(c, tinted(c, '#a8321f'), 'M32 97L32 78Q33 69 40 65L40 97ZM68 97L68 78Q67 69 60 65L60 97Z', 3);
    part(c, tinted(c, '#9a2c1c'), () => c.rect(18, 22, 64, 31), 4);
    shape(c, tinted(c, '#2f7f8c'), 'M0 27Q20 20 28 3L72 3Q80 20 100 27L94 33L6 33Z', 4.4);
    part(c, '#24304c', () => c.roundRect(33, 22, 34, 34, 3), 4);
    lettering(c, '关', 50, 40, 30, '#ffe39a');
  },
  /** A sliding puzzle of wooden blocks. */
  blocks(c) {
    part(c, tinted(c, '#7a4a22'), () => c.roundRect(5, 2, 90, 95, 5), 4.4);
    part(c, '#2a140a', () => c.rect(10, 7, 80, 85), 2);
    for (const [who, colour, column, row, wide, high] of BLOCKS) {
      const [x, y, w, h] = [10 + column * 20, 7 + row * 21.2, wide * 20, high * 21.2];
      part(c, tinted(c, colour), () => c.roundRect(x + 1, y + 1, w - 2, h - 2, 3), 2.4);
      lettering(c, who, x + w / 2, y + h / 2 + 1, Math.min(w, h) * 0.82, who === '曹' ? '#fff0b8' : '#3a1608');
    }
  },
  /** A tower that reaches the stars. */
  startower(c) {
    line(c, INK, 'M36 4L36 22', 7);
    line(c, '#ffd45e', 'M36 5L36 22', 3);
    for (const [top, half] of [
      [74, 23],
      [48, 20],
      [22, 17],
    ] as const) {
      part(c, tinted(c, '#b8341f'), () => c.rect(36 - half, top, half * 2, 23), 3.8);
      for (const x of [28, 44]) part(c, '#ffe39a', () => c.rect(x - 4, top + 10, 8, 13), 2.2);
      c.save();
      c.translate(36, top);
      c.scale(half / 23, 1);
      shape(c, tinted(c, '#2f7f8c'), 'M-34 1Q-24 1 -19 -9L19 -9Q24 1 34 1L29 8L-29 8Z', 3.8);
      c.restore();
    }
    for (const [x, y, size] of [
      [78, 24, 0.46],
      [86, 60, 0.24],
    ] as const)
      placed(c, x, y, size, 0.15, c => shape(c, gold(c), STAR, 2 / size));
  },
  /** An infant in a red cloth, whom a rider carried through an army. */
  infant(c) {
    shape(c, tinted(c, '#d8402c'), 'M50 3Q88 4 88 42Q88 78 50 98Q12 78 12 42Q12 4 50 3Z', 4.6);
    disc(c, '#ffe9c0', 50, 37, 30, 4);
    disc(c, '#ffd9b4', 50, 38, 25, 3);
    shape(c, INK, 'M42 16Q50 4 58 16Q50 22 42 16Z', 1);
    for (const side of [-1, 1]) {
      disc(c, INK, 50 + side * 10, 38, 3.6, 0.1);
      disc(c, '#f58a7a', 50 + side * 16, 46, 4.4, 0.1);
    }
    line(c, INK, 'M45 49Q50 54 55 49', 3);
    shape(c, tinted(c, '#e85a3c'), 'M13 56Q50 84 87 52Q84 80 50 98Q18 82 13 56Z', 4);
    line(c, INK, 'M22 74Q50 92 78 73', 8.4);
    line(c, '#ffd45e', 'M23 74Q50 91 77 73', 4.4);
  },
  /** The books of three schools of thought. */
  schools(c) {
    placed(c, 22, 34, 0.62, -0.2, c => LETTERED.volume(c, '道', 'blue'));
    placed(c, 78, 34, 0.62, 0.2, c => LETTERED.volume(c, '法', 'green'));
    placed(c, 49, 68, 0.62, 0, c => LETTERED.volume(c, '儒', 'red'));
  },
  /** Two swords in front of the sun, for the daily dungeon. */
  daily(c) {
    ATTIRE.duel(c);
    for (let ray = 0; ray < 12; ray++)
      placed(c, 50, 50, 1, (ray * Math.PI) / 6, c => shape(c, '#ffc93f', 'M42 20L50 6L58 20Z', 3));
    disc(c, gold(c), 50, 50, 32, 4.4);
    lettering(c, '日', 50, 52, 46, '#a8281a', '#fff6cc', 3);
  },
  /** Flags of the three countries. */
  countries(c) {
    for (const [name, colour, x, y] of COUNTRIES)
      placed(c, x, y, 0.78, 0, c => {
        line(c, INK, 'M50 2L50 98', 8);
        line(c, '#d8a860', 'M50 3L50 97', 4);
        shape(c, tinted(c, colour), 'M28 12L72 12L72 66L50 56L28 66Z', 4.2);
        lettering(c, name, 50, 35, 34, '#fff6dc', 'rgba(30,14,6,.8)', 3);
      });
  },
  /** Flag of the expedition to the north. */
  northward(c) {
    line(c, INK, 'M18 3L18 98', 9);
    line(c, '#d8a860', 'M18 4L18 97', 5);
    disc(c, gold(c), 18, 7, 6, 3);
    shape(c, tinted(c, '#c23420'), 'M20 12L92 12L78 34L92 56L78 78L20 78Z', 4.4);
    line(c, '#ffd45e', 'M27 19L80 19M27 71L74 71', 3);
    for (const [at, letter] of [...'伐魏'].entries())
      lettering(c, letter, 36 + at * 29, 46, 32, '#fff6dc', 'rgba(40,12,4,.8)', 3);
  },
  /** Two swords behind a shield, for battles between legions. */
  legions(c) {
    ATTIRE.duel(c);
    disc(c, gold(c), 50, 50, 36, 4.4);
    disc(c, tinted(c, '#2f6f9c'), 50, 50, 28, 3);
    lettering(c, '团', 50, 52, 38, '#fff6dc', 'rgba(12,24,44,.9)', 3.4);
  },
  /** A burial mound with an open door. */
  grave(c) {
    shape(c, tinted(c, '#6f8a4a'), 'M2 97Q6 22 50 12Q94 22 98 97Z', 4.4);
    shape(c, vertical(c, 30, 97, '#c8c2b4', '#7a7468'), 'M20 97L20 34L80 34L80 97Z', 4.4);
    shape(c, '#1a100c', 'M33 97L33 60L67 60L67 97Z', 3.4);
    shape(c, tinted(c, '#9a927f'), 'M33 97L33 60L46 66L46 97Z', 3);
    lettering(c, '古墓', 50, 47, 25, '#5a1a10');
  },
  /** A door of which one wing is open. */
  door(c) {
    shape(c, tinted(c, '#8a5a2c'), 'M8 97L8 16Q50 -8 92 16L92 97Z', 4.6);
    shape(c, vertical(c, 16, 97, '#fffbe0', '#ffc23c'), 'M19 97L19 24Q50 6 81 24L81 97Z', 3.6);
    shape(c, tinted(c, '#b8341f'), 'M19 97L19 24Q34 15 50 15L50 97Z', 4);
    shape(c, tinted(c, '#b8341f'), 'M81 97L81 24L70 32L70 90Z', 4);
    for (const y of [34, 50, 78]) for (const x of [27, 37]) disc(c, '#ffd45e', x, y, 3, 1.6);
    disc(c, gold(c), 43, 62, 6, 3);
  },
  /** A target. */
  target(c) {
    line(c, INK, 'M30 74L16 97M70 74L84 97', 9);
    line(c, '#c08a4a', 'M30 74L16 97M70 74L84 97', 5);
    for (const [r, colour] of [
      [42, '#fff6e0'],
      [32, '#d8381f'],
      [21, '#fff6e0'],
      [10, '#d8381f'],
    ] as const)
      disc(c, colour, 50, 46, r, 3.4);
    line(c, INK, 'M50 46L84 16', 8);
    line(c, '#f0c878', 'M50 46L84 16', 4);
    shape(c, '#4a9ae0', 'M78 14L88 2L90 11L98 13L86 24Z', 3);
  },
  /** A letter that challenges a general. */
  challenge: c => LETTERED.invite(c, '挑战', 'red'),
  /** Board of the boss that a whole legion fights. */
  leader: c => LETTERED.board(c, '首领', 'red'),
  /** Board of a narrow road. */
  pass: c => LETTERED.board(c, '险路', 'green'),
  /** The order to defeat rebels. */
  subdue: c => LETTERED.order(c, '讨逆', 'red'),
  /** Board of the first rank. */
  first: c => LETTERED.board(c, '第一', 'amber'),
  /** A book of biographies. */
  lives: c => LETTERED.volume(c, '列传', 'amber'),
} satisfies Record<string, (c: Context) => void>;
