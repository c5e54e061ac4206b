import { ATTIRE } from './attire';
import { type BeastName, beastHead } from './beasts';
import { type Context, lettering, linear, radial, seedOf, shade } from './brush';
import { HELD } from './figures/belongings';
import { WEAPONS, type WeaponName } from './figures/weapons';
import { bronze, burnished, gold, steel, tinted, wood } from './materials';
import { disc, INK, line, part, shape, vertical } from './parts';

/**
 * Draws an item with text on it, on a field of 100 by 100, as in "item_volume_论语_png". `sign` is the text, `tone` a key
 * of `TONES`, and `mark` a letter on a tag. To add an item, use a new text in a table.
 */
type SignedItem = (c: Context, sign: string, tone?: string, mark?: string) => void;

/** Draws a letter on lacquer, in a corner that no weapon reaches. */
function tag(c: Context, letter: string): void {
  part(c, '#a32a1c', () => c.roundRect(2, 2, 40, 40, 9), 3.6);
  lettering(c, letter, 22, 23, 35, '#fff6dc');
}

/** Colours of covers, plates and tints. */
const TONES: Record<string, string> = {
  red: '#b8341f',
  blue: '#2f5f9c',
  green: '#3f8a52',
  violet: '#7a48b0',
  amber: '#d08a2a',
  night: '#3a4058',
};

/** Returns the given colour, or one that depends only on the text. */
const toneOf = (sign: string, tone?: string): string => {
  const all = Object.values(TONES);
  return TONES[tone ?? ''] ?? all[Math.abs(seedOf(sign)) % all.length]!;
};

/** Draws letters below each other: a single one is large, two or three are smaller. */
function upright(c: Context, words: string, x: number, y: number, room: number, ink: string, rim = ''): void {
  const size = Math.min(room / words.length, 40);
  for (const [at, letter] of [...words].entries())
    lettering(c, letter, x, y + (at - (words.length - 1) / 2) * size, size, ink, rim, 3);
}

/** Draws letters side by side. */
function across(c: Context, words: string, x: number, y: number, size: number, ink: string, rim: string): void {
  const each = words.length > 1 ? size * 0.74 : size;
  for (const [at, letter] of [...words].entries())
    lettering(c, letter, x + (at - (words.length - 1) / 2) * each, y, each, ink, rim, 3.4);
}

/** Weapons that come in pairs, which need more room. */
const PAIRS = ['twins', 'pair'];
/** Weapons with long shafts. */
const LONG_WEAPONS = ['guandao', 'spear', 'serpent', 'halberd', 'crescent', 'trident', 'scythe', 'staff'];

export const LETTERED = {
  /** A book with a thread along its back, and its title on a slip. */
  volume(c, sign, tone) {
    shape(c, '#f4e6c4', 'M20 14L86 14L86 92L26 92Q18 92 18 84Z', 4);
    line(c, '#b89a6a', 'M24 88L84 88M23 84L84 84', 2);
    part(c, tinted(c, toneOf(sign, tone)), () => c.roundRect(14, 7, 68, 74, 4), 4);
    line(c, 'rgba(255,244,214,.9)', 'M25 8L25 80M15 20L25 20M15 36L25 36M15 52L25 52M15 68L25 68', 2.4);
    part(c, '#fff6dc', () => c.roundRect(36, 12, 37, 64, 2), 2.6);
    upright(c, sign, 54.5, 45, 60, '#2a1710');
  },
  /** Bamboo slips on two cords. */
  slips(c, sign) {
    for (let at = 0; at < 7; at++)
      part(
        c,
        linear(c, 0, 12, 0, 90, [0, at % 2 ? '#f0d490' : '#e4c274'], [1, '#a8742c']),
        () => c.roundRect(8 + at * 12, 12 + (at % 3) * 2, 12, 76, 3),
        3,
      );
    for (const y of [26, 76]) line(c, '#a82a1c', `M8 ${y}Q50 ${y + 7} 92 ${y}`, 4);
    if (sign) upright(c, sign, 50, 52, 52, '#3a1608', '#f8e4b0');
  },
  /** A page that was torn out of a chronicle. */
  page(c, sign, tone) {
    const leaf = 'M12 5L88 5L88 66L79 74L73 68L64 84L55 77L47 93L37 84L28 95L21 86L12 91Z';
    shape(c, vertical(c, 6, 94, '#fffaf0', '#e4c48c'), leaf, 4);
    line(c, 'rgba(122,84,48,.55)', 'M19 12L19 78M81 12L81 62', 2.6);
    upright(c, sign, 50, 42, 68, shade(toneOf(sign, tone), 0.8));
  },
  /** The letter of a star in the night sky, with the Big Dipper above it. */
  omen(c, sign, tone) {
    const colour = toneOf(sign, tone);
    disc(c, linear(c, 10, 10, 90, 90, [0, '#fff4c2'], [0.5, '#e0a83c'], [1, '#8a5210']), 50, 50, 46, 4);
    disc(c, radial(c, 50, 42, 44, [0, shade(colour, 1.35)], [0.6, shade(colour, 0.75)], [1, '#141030']), 50, 50, 38, 3);
    line(c, 'rgba(255,240,180,.75)', 'M20 36L33 24L48 20L62 23L78 30', 2);
    for (const [x, y] of [
      [20, 36],
      [33, 24],
      [48, 20],
      [62, 23],
      [78, 30],
    ] as const)
      disc(c, '#fffbe0', x, y, 3, 1);
    lettering(c, sign, 50, 56, 46, '#fffbe0', '#1c1030', 3.4);
  },
  /** A war talisman: yellow paper with a beast on it, and its name in red. */
  beast(c, name) {
    shape(c, vertical(c, 2, 98, '#fff0a0', '#f0b84a'), 'M6 2L94 2L94 98L72 92L50 98L28 92L6 98Z', 4.4);
    c.save();
    c.translate(50, 31);
    c.scale(0.31, 0.31);
    beastHead(c, name as BeastName);
    c.restore();
    for (const [at, letter] of [...name].entries())
      lettering(c, letter, 50 + (at - (name.length - 1) / 2) * 40, 74, 40, '#a01808');
  },
  /** An order on lacquered wood. */
  order(c, sign, tone) {
    line(c, '#24150d', 'M50 80L50 96', 9);
    line(c, '#ffd45e', 'M50 80L50 95', 5);
    shape(c, tinted(c, toneOf(sign, tone)), 'M26 14Q40 14 50 4Q60 14 74 14L82 24L82 70L70 83L30 83L18 70L18 24Z', 4);
    line(c, '#ffd45e', 'M30 21Q42 20 50 13Q58 20 70 21L75 28L75 67L67 76L33 76L25 67L25 28Z', 2.6);
    upright(c, sign, 50, 46, 58, '#fff0b8', 'rgba(40,12,4,.8)');
  },
  /** A folded invitation with gold on it. */
  invite(c, sign, tone) {
    shape(c, tinted(c, '#e8cf98'), 'M30 10L90 16L86 92L28 88Z', 4);
    part(c, tinted(c, toneOf(sign, tone)), () => c.roundRect(12, 8, 60, 82, 4), 4);
    line(c, '#ffd45e', 'M18 14L66 14L66 84L18 84Z', 2.4);
    upright(c, sign, 42, 49, 64, '#ffeeb0', 'rgba(40,12,4,.7)');
  },
  /** A porcelain bottle of medicine. */
  jar(c, sign, tone) {
    const colour = toneOf(sign, tone);
    shape(c, vertical(c, 2, 22, '#ff7a5a', '#a81e14'), 'M38 6Q50 0 62 6L60 22L40 22Z', 4);
    shape(c, tinted(c, colour), 'M40 20L60 20L60 34Q90 44 88 70Q86 94 62 95L38 95Q14 94 12 70Q10 44 40 34Z', 4.4);
    line(c, '#fff6dc', 'M40 33Q50 38 60 33', 4);
    disc(c, '#fff6dc', 50, 65, 24, 3);
    lettering(c, sign, 50, 66, 34, shade(colour, 0.6));
  },
  /** A box from which players choose an item. The letter on its front stands for the type of these items. */
  box(c, sign, tone) {
    const colour = toneOf(sign, tone);
    part(c, tinted(c, colour), () => c.roundRect(8, 38, 84, 55, 5), 4.4);
    shape(c, tinted(c, shade(colour, 1.25)), 'M18 10L82 10L96 38L4 38Z', 4.4);
    line(c, '#f6c65a', 'M12 88L12 42L88 42L88 88Z', 4);
    line(c, '#f6c65a', 'M21 14L79 14L90 34L10 34Z', 3);
    disc(c, '#fff0b8', 50, 58, 26, 4);
    lettering(c, sign, 50, 59, 37, '#7a1e10');
  },
  /** A sack of hemp, tied at the top. */
  sack(c, sign, tone) {
    const colour = TONES[tone ?? ''] ?? '#c89a5c';
    shape(c, tinted(c, colour), 'M36 22L64 22Q94 44 92 74Q90 94 66 95L34 95Q10 94 8 74Q6 44 36 22Z', 4.4);
    shape(c, tinted(c, shade(colour, 1.2)), 'M30 4L42 9L50 3L58 9L70 4L64 22L36 22Z', 4);
    line(c, INK, 'M34 23L66 23', 8);
    line(c, '#e03a24', 'M35 23L65 23', 4);
    lettering(c, sign, 50, 62, 42, '#fff6dc', shade(colour, 0.35), 3.4);
  },
  /** A coin that only one mode of the game uses. */
  mint(c, sign, tone) {
    const colour = TONES[tone ?? ''] ?? '#d89a3c';
    disc(c, bronze(c), 50, 50, 45, 4.4);
    disc(c, tinted(c, colour), 50, 50, 35, 3.4);
    for (let notch = 0; notch < 12; notch++)
      disc(c, '#fff0b8', 50 + Math.cos(notch * 0.5236) * 40, 50 + Math.sin(notch * 0.5236) * 40, 1.9, 0.1);
    lettering(c, sign, 50, 52, 46, '#fff6dc', 'rgba(50,20,6,.85)', 3.4);
  },
  /** A board on a post. */
  board(c, sign, tone) {
    part(c, tinted(c, '#8a5a2c'), () => c.roundRect(45, 50, 10, 48, 2), 4);
    part(c, tinted(c, toneOf(sign, tone)), () => c.roundRect(8, 8, 84, 54, 6), 4.4);
    line(c, '#ffd45e', 'M15 15L85 15L85 55L15 55Z', 2.6);
    const size = Math.min(44, 68 / sign.length);
    lettering(c, sign, 50, 36, size, '#fff0b8', 'rgba(40,12,4,.8)', 3);
  },
  /** The seal of an office, or of a general. */
  seal(c, sign) {
    shape(c, wood(c), 'M34 40Q26 12 50 8Q74 12 66 40Z', 4.2);
    disc(c, gold(c), 50, 24, 8, 3.4);
    shape(c, steel(c), 'M16 40L84 40L88 84L12 84Z', 4.4);
    shape(c, tinted(c, '#c8321e'), 'M12 82L88 82L91 95L9 95Z', 4.2);
    lettering(c, sign, 50, 62, 36, '#a8281a');
  },
  /** Ore with a letter on it. */
  ore(c, sign, tone) {
    const colour = toneOf(sign, tone);
    shape(c, tinted(c, colour), 'M28 10L66 6L92 34L88 74L58 94L22 86L6 54L10 28Z', 4.4);
    shape(c, 'rgba(255,255,255,.28)', 'M28 10L66 6L60 26L34 30Z', 1.6);
    shape(c, 'rgba(255,255,255,.14)', 'M28 10L34 30L22 60L6 54L10 28Z', 1.6);
    across(c, sign, 51, 56, 46, '#fff6dc', 'rgba(30,14,6,.85)');
  },
  /** A piece of a jigsaw, with its number. */
  piece(c, number) {
    const edge =
      'M8 26L36 26Q42 26 39 20Q32 4 49 4Q66 4 59 20Q56 26 62 26L80 26L80 46Q80 52 86 49Q99 44 99 60Q99 76 86 71Q80 68 80 74L80 97L58 97Q53 97 56 91Q61 78 46 78Q31 78 36 91Q39 97 34 97L8 97L8 74Q8 69 14 72Q27 77 27 62Q27 47 14 52Q8 55 8 50Z';
    shape(c, vertical(c, 4, 97, '#8ccfe0', '#ffd0dc'), edge, 4.6);
    upright(c, number, 53, 54, number.length > 1 ? 54 : 44, '#7a1e3a', '#fff6ee');
  },
  /** A general's weapon. Only the head of a long one is shown. A letter of its name is on a tag. */
  arms(c, weapon, tone, mark = '') {
    const colour = TONES[tone ?? ''];
    const isLong = LONG_WEAPONS.includes(weapon);
    c.save();
    c.beginPath();
    c.rect(0, 0, 100, 100);
    c.clip();
    const isPair = PAIRS.includes(weapon);
    const size = isPair ? 1.16 : 1.4;
    c.translate(isLong ? -24 : isPair ? 17 : 24, isLong ? 126 : 78);
    c.rotate(0.76);
    c.scale(size, size);
    WEAPONS[weapon as WeaponName].draw(c, colour ?? '#f2b83c');
    // Shafts look alike, so a tassel in the general's colour marks his weapon. A staff has a coloured head instead.
    if (colour && isLong && weapon !== 'staff')
      shape(c, colour, 'M-6 -76L6 -76L13 -50L6 -55L0 -44L-6 -55L-13 -50Z', 2.2);
    c.restore();
    if (mark) tag(c, mark);
  },
  /** Equipment in the colour of its smithy, with the smithy's letter on a tag. */
  worn(c, item, tone, mark = '') {
    const colour = TONES[tone ?? ''];
    c.save();
    c.translate(10, 9);
    c.scale(0.92, 0.92);
    const wear: (c: Context, stuff?: typeof steel) => void = ATTIRE[item as keyof typeof ATTIRE];
    wear(c, colour ? burnished(colour) : undefined);
    c.restore();
    c.save();
    c.scale(0.88, 0.88);
    tag(c, mark);
    c.restore();
  },
  /** What a general holds in his other hand. */
  held(c, item) {
    c.save();
    c.translate(54, 54);
    c.scale(1.9, 1.9);
    HELD[item as keyof typeof HELD](c, '#c8321e');
    c.restore();
  },
} satisfies Record<string, SignedItem>;

export type LetteredWord = `${keyof typeof LETTERED}_${string}`;

/** Returns a function that draws the item of a word such as "volume_论语" or "order_讨_red". */
export function letteredItem(word: string): ((c: Context) => void) | undefined {
  const [kind, sign, tone, mark] = word.split('_');
  const draw = (LETTERED as Record<string, SignedItem | undefined>)[kind!];
  return draw && sign !== undefined ? c => draw(c, sign, tone, mark) : undefined;
}
