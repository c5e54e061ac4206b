import type { Canvas } from '@napi-rs/canvas';
import { skill_base, skill_buff, skill_effect } from '../config/fight';
import { type Context, canvas, lettering, linear } from './brush';

export interface LetterStyle {
  /** Colours at the top and at the bottom of a letter, and of its outline. */
  light: string;
  dark: string;
  edge: string;
  /** Colour of a bright line between the letter and its edge. */
  rim?: string;
  size?: number;
  font?: string;
  /** How far the letters lean to the right, as a share of their height. */
  lean?: number;
}

const STYLES: Record<string, LetterStyle> = {
  yellow: { light: '#fff7c8', dark: '#ffb52e', edge: '#6a2a08' },
  red: { light: '#ffd9c2', dark: '#ff4a2a', edge: '#5a0e06' },
  green: { light: '#f0ffc8', dark: '#6fd23a', edge: '#1d4a0c' },
  blue: { light: '#eaf8ff', dark: '#5ab4ff', edge: '#0e2f5a' },
  white: { light: '#ffffff', dark: '#e6dcc8', edge: '#3a2412' },
  level: { light: '#fffbe0', dark: '#ffc23a', edge: '#5a1a0a', size: 88 },
  purple: { light: '#fbe8ff', dark: '#c07af0', edge: '#3a1258' },
  /** For a number that stands alone. The brush font is unsuitable, because its 0 and 1 look alike. */
  noble: { light: '#fff7c8', dark: '#ffb52e', edge: '#6a2a08', font: 'Text' },
};

/**
 * Fonts of the numbers and words that rise over fighters. They must be readable within a second on uniforms of any
 * colour, so damage and healing are larger and have a bright rim.
 */
const FLOATING: Record<string, LetterStyle> = {
  zd_fonts_dx_fnt: { light: '#ff7a48', dark: '#d01406', rim: '#fff6e2', edge: '#3a0804', size: 40, lean: 0.12 },
  zd_fonts_bj_fnt: { light: '#fffbc0', dark: '#ff9a1c', rim: '#cc1e08', edge: '#3a0804', size: 50, lean: 0.12 },
  zd_fonts_hx_fnt: { light: '#74dc40', dark: '#1c8a10', rim: '#f6ffe6', edge: '#0a3004', size: 38, lean: 0.12 },
  armor_fnt: { light: '#eaf8ff', dark: '#58b4ff', edge: '#08284a', size: 32 },
  hanhua_fnt: { light: '#fff6b8', dark: '#ffb02a', edge: '#4a2006', size: 31 },
  red_fnt: { light: '#ffc0a4', dark: '#ff4a28', edge: '#300804', size: 31 },
  green_fnt: { light: '#e6ffc0', dark: '#62d432', edge: '#0c3404', size: 31 },
  blue_fnt: { light: '#eaf8ff', dark: '#58b4ff', edge: '#08284a', size: 31 },
  purple_fnt: { light: '#f6e0ff', dark: '#b874f4', edge: '#2a0a48', size: 31 },
};

/** Styles of all other fonts, by parts of their names. The first match counts. */
const STYLES_BY_NAME: [RegExp, keyof typeof STYLES][] = [
  [/dengji/, 'level'],
  [/guizu/, 'noble'],
  [/bao|crit|red|hong|shang|hurt|dec_/, 'red'],
  [/hui|heal|green|grn|lv|jia|add_/, 'green'],
  [/lan|blue/, 'blue'],
  [/zi|purple/, 'purple'],
  [/bai|white/, 'white'],
];

const CHARS = [...'0123456789+-x×/.,:%()万亿级暴击闪避格挡免疫回合战力VIPjab'];
/** Words that letters stand for: "a-1234" is a critical hit, and "62j" a level. Only `armor_fnt` uses `b`. */
const WORD_CHARS: Record<string, string> = { j: '级', a: '暴击', b: '' };
/** Size of a character in such a word, relative to a digit. Words are vertical, so that the number stays narrow. */
const VERTICAL_SIZE = 0.52;
/** The words of `armor_fnt`, in which "ab300" is a change of armour. */
const ARMOUR_CHARS: Record<string, string> = { a: '护', b: '甲' };

/** Fonts for the texts of skills and buffs. They contain every character of these texts. */
const TEXT_FONTS = /^(hanhua|red|green|blue|purple)_fnt$/;
const TEXT_CHARS = [...Object.values(skill_base), ...Object.values(skill_buff), ...Object.values(skill_effect)].flatMap(
  row => Object.entries(row).flatMap(([column, text]) => (/^name$|text$/.test(column) ? [...String(text)] : [])),
);

/** Widths of the outline, and of the inner one that some fonts have, in pixels. */
const EDGE = 4;
const RIM = 3;
const edgeOf = ({ rim }: LetterStyle): number => (rim ? EDGE + RIM - 1 : EDGE);

/** Writes letters or words, each with its middle at the given point, and with one outline around all of them. */
export function inscribe(
  c: Context,
  words: [text: string, x: number, y: number][],
  size: number,
  look: LetterStyle,
): void {
  const { light, dark, edge, rim, font = 'Brush' } = look;
  const [, , top] = words[0]!;
  const [, , foot] = words.at(-1)!;
  const fill = linear(c, 0, top - size / 2, 0, foot + size / 2, [0, light], [1, dark]);
  const write = (colour: Context['fillStyle'], width: number) => {
    for (const [text, x, y] of words) lettering(c, text, x, y, size, colour, width ? colour : '', width, font);
  };
  write(edge, edgeOf(look));
  if (rim) write(rim, RIM);
  write(fill, 0);
}

/** Draws a character, or a word written vertically. */
function letterPicture(text: string, look: LetterStyle): Canvas {
  const { size = 40, font = 'Brush', lean = 0 } = look;
  const letters = [...text];
  const letterSize = letters.length > 1 ? size * VERTICAL_SIZE : size;
  const measure = canvas(1, 1).getContext('2d');
  measure.font = `${letterSize}px ${font}`;
  const width = Math.ceil(measure.measureText(letters[0] ?? '').width + lean * size) + 2 * edgeOf(look);
  return canvas(width, size + 14, (c, w, h) => {
    c.transform(1, 0, -lean, 1, (lean * h) / 2, 0);
    const first = h / 2 + 1 - ((letters.length - 1) * letterSize) / 2;
    if (text)
      inscribe(
        c,
        letters.map((letter, line) => [letter, w / 2, first + line * letterSize]),
        letterSize,
        look,
      );
  });
}

/** Returns how many pixels of a character's picture overlap its neighbours, on each side: its outline and its lean. */
export function overlapOf(name: string): number {
  const look = FLOATING[name];
  return look ? edgeOf(look) - (look.rim ? 0 : 1) + Math.round(((look.lean ?? 0) * look.size!) / 2) : 0;
}

/** Returns the pictures of a font's characters, each as wide as its character. */
export function fontGlyphs(name: string): Map<string, Canvas> {
  const floating = FLOATING[name] && { font: 'Heavy', ...FLOATING[name] };
  const look = floating ?? STYLES[STYLES_BY_NAME.find(([word]) => word.test(name))?.[1] ?? 'yellow']!;
  const written = name === 'armor_fnt' ? ARMOUR_CHARS : WORD_CHARS;
  const chars = TEXT_FONTS.test(name) ? [...new Set([...CHARS, ...TEXT_CHARS])] : CHARS;
  return new Map(chars.map(char => [char, letterPicture(written[char] ?? char, look)]));
}
