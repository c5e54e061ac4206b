import { DOMAdapter } from 'pixi.js';
import { cssFont } from './fonts';
import type { TextRun } from './markup';

/** Font size at which widths are measured. Other sizes are calculated from it. */
const MEASURED_SIZE = 100;

let context: CanvasRenderingContext2D | undefined;
let widths = new Map<string, Map<string, number>>();

/** Clears all measured widths after a change of fonts. */
export function forgetWidths(): void {
  widths = new Map();
}

export function charWidth(char: string, family: string, size: number, bold = false): number {
  const font = cssFont(family, MEASURED_SIZE, bold);
  let known = widths.get(font);
  if (!known) {
    known = new Map();
    widths.set(font, known);
  }
  let width = known.get(char);
  if (width === undefined) {
    context ??= DOMAdapter.get().createCanvas(1, 1).getContext('2d') as unknown as CanvasRenderingContext2D;
    context.font = font;
    width = context.measureText(char).width / MEASURED_SIZE;
    known.set(char, width);
  }
  return width * size;
}

export interface TextStyle {
  fontFamily: string;
  size: number;
  bold: boolean;
  lineSpacing: number;
}

/** A run, or the part of it that is on one line. */
export interface PlacedRun extends TextRun {
  x: number;
  width: number;
}

export interface TextLine {
  runs: PlacedRun[];
  width: number;
  height: number;
  y: number;
}

/** Rounding tolerance in pixels. The sum of the widths must not break a line that was measured to fit. */
export const TOLERANCE = 0.01;

/** Control characters, which would show as boxes or change the direction of the text. */
const CONTROL_CHARACTERS = /(?![\n\t])[\p{Cc}\p{Bidi_Control}]/gu;

/** Characters that can't begin a line. The next two match numbers and words in Latin letters, which are not broken. */
const CLOSING = /[，。！？、；：…）》】」』”’%,.!?;:)]/;
const WORD_CHARACTER = /[\w.]/;
const WORD = /[\w.]+$/;

/** An empty run to add to a text that will continue, so that its last character may be alone on a line for now. */
export const TEXT_CONTINUES: TextRun = { text: '' };

/** Returns what moves to the next line with a character: its word, or the letter before closing punctuation. */
function movedWith(text: string, char: string, isLast: boolean): string {
  const word = WORD_CHARACTER.test(char) ? (WORD.exec(text)?.[0] ?? '') : '';
  return word || (isLast || CLOSING.test(char) ? ([...text].at(-1) ?? '') : '');
}

/** Breaks runs into lines at the width limit, between any characters that `movedWith` doesn't keep together. */
export function layLines(
  runs: readonly TextRun[],
  style: TextStyle,
  limit = Number.POSITIVE_INFINITY,
  keepWords = true,
): TextLine[] {
  const lines: TextLine[] = [];
  let line: TextLine = { runs: [], width: 0, height: 0, y: 0 };
  const endLine = () => {
    line.height ||= style.size;
    lines.push(line);
    line = { runs: [], width: 0, height: 0, y: line.y + line.height + style.lineSpacing };
  };
  for (const run of runs) {
    const size = run.size ?? style.size;
    const bold = run.bold ?? style.bold;
    let text = '';
    let width = 0;
    const addRun = () => {
      if (!text) return;
      line.runs.push({ ...run, text, x: line.width - width, width });
      line.height = Math.max(line.height, size);
      text = '';
      width = 0;
    };
    const chars = run.text.replace(CONTROL_CHARACTERS, '');
    let at = 0;
    for (const char of chars) {
      at += char.length;
      if (char === '\n') {
        addRun();
        line.height ||= size;
        endLine();
        continue;
      }
      const advance = charWidth(char, style.fontFamily, size, bold);
      if (line.width + advance > limit + TOLERANCE && line.width > 0) {
        const movedText = keepWords ? movedWith(text, char, at === chars.length && run === runs.at(-1)) : '';
        const movedWidth = [...movedText].reduce((sum, each) => sum + charWidth(each, style.fontFamily, size, bold), 0);
        // A word as long as the whole line is broken at any character.
        const movesText = movedText !== '' && line.width - movedWidth > TOLERANCE;
        if (movesText) {
          text = text.slice(0, -movedText.length);
          width -= movedWidth;
          line.width -= movedWidth;
        }
        addRun();
        endLine();
        if (movesText) {
          text = movedText;
          width = line.width = movedWidth;
        }
      }
      text += char;
      width += advance;
      line.width += advance;
    }
    addRun();
  }
  endLine();
  return lines;
}

/** Matches the name of a value: everything before a colon, sign or digit. */
const VALUE_NAME = /^[^\d:：+-]*[^\s\d:：+-][:：]?/;

/** Moves the value in a line to the right end of the available width, away from its name. */
export function alignValueRight(line: TextLine, style: TextStyle, availableWidth: number): void {
  const [valueName] = VALUE_NAME.exec(line.runs.map(({ text }) => text).join('')) ?? [''];
  if (!valueName || availableWidth === Number.POSITIVE_INFINITY) return;
  const shift = availableWidth - line.width;
  let nameCharsLeft = valueName.length;
  line.runs = line.runs.flatMap(run => {
    const text = run.text.slice(0, nameCharsLeft);
    const rest = run.text.slice(nameCharsLeft);
    nameCharsLeft -= text.length;
    const { size = style.size, bold = style.bold } = run;
    const width = [...text].reduce((sum, char) => sum + charWidth(char, style.fontFamily, size, bold), 0);
    const value = { ...run, text: rest, x: run.x + width + shift, width: run.width - width };
    return [...(text ? [{ ...run, text, width }] : []), ...(rest ? [value] : [])];
  });
  if (nameCharsLeft <= 0 && line.runs.length > 1) line.width = availableWidth;
}
