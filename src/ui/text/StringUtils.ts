import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { charWidth, type Label, parseMarkup, TEXT_FONT, type TextRun } from '../../engine';

const WAN = 10_000;
const YI = 100_000_000;

/** Returns a number from a value that may be text, or `undefined` if it is none. */
function toNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' ? Number.parseFloat(value) : Number(value ?? Number.NaN);
  return Number.isNaN(number) ? undefined : number;
}

/** Removes rounding errors of binary fractions, so that 0.29 / 0.01 is 29. */
const withoutRoundingError = (value: number): number => Number(value.toPrecision(15));

/** A unit for numbers from `from` on, which are divided by `by`. */
interface Unit {
  from: number;
  by: number;
  label: () => string;
}

/** Shortens a number with the first unit that it reaches. Below all units it is shown in full. */
function shorten(value: unknown, step: number, units: Unit[], full: (value: number) => string): string {
  const number = toNumber(value);
  if (number === undefined) return '';
  const unit = units.find(({ from }) => number >= from);
  return unit ? StringUtils.cutOffNum(number / unit.by, step) + unit.label() : full(number);
}

const wholeBelow1000 = (value: number): string => String(value < 1000 ? Math.ceil(value) : value);

const wan = (from: number): Unit => ({ from, by: WAN, label: () => App.tr(20) });
const yi: Unit = { from: YI, by: YI, label: () => App.tr(21) };

/** Functions for placeholders, markup, packed texts, and numbers as players see them. */
export class StringUtils {
  static readonly HTML_TEXT_PARSER = { parse: parseMarkup, parser: parseMarkup };

  // ---- building --------------------------------------------------------------------------------------------------

  /** Replaces the first placeholder of each number. Placeholders inside the values stay. */
  static format(text: string, ...values: unknown[]): string {
    const open = new Set(values.keys());
    return text.replace(/\{(\d+)\}/g, (slot, digits) => {
      const index = Number(digits);
      return open.delete(index) ? String(values[index]) : slot;
    });
  }

  static formatTextFlow(text: string, ...values: unknown[]): TextRun[] {
    return parseMarkup(StringUtils.format(text, ...values));
  }

  static toHtmlStr(text: string, color?: string, size?: number): string {
    return `<font${size ? ` size=${size}` : ''}${color ? ` color=${color}` : ''}>${text}</font>`;
  }

  static underlineText(label: Label): void {
    label.textFlow = [{ text: label.text, underline: true }];
  }

  static removeUnderline(label: Label): void {
    label.textFlow = [{ text: label.text }];
  }

  static parseStringFont(markup: string): string {
    return markup
      .split('<')
      .map(piece => piece.slice(piece.lastIndexOf('>') + 1))
      .join('');
  }

  static getLvStr(level: number): string {
    return `Lv.${level}`;
  }

  static getSubChar(text: string, count: number): string {
    return text.length < count ? text : `${text.slice(0, count)}...`;
  }

  // ---- packed texts ----------------------------------------------------------------------------------------------

  /** Splits a text by each separator in turn, into nested lists. */
  static splitMuilt(text: string, separator: string, ...more: string[]): any[] {
    const pieces = text.split(separator);
    const [next, ...rest] = more;
    return next === undefined ? pieces : pieces.map(piece => StringUtils.splitMuilt(piece, next, ...rest));
  }

  static str2kv(text?: string, listSeparator = ';', pairSeparator = ':'): KV[] {
    return GameUtils.str2kv(text, listSeparator, pairSeparator);
  }

  static str2kv1(piece: string, separator = ':'): KV {
    return GameUtils.str2kv1(piece, separator);
  }

  // ---- numbers ---------------------------------------------------------------------------------------------------

  /** Rounds a number up or down to a multiple of `step`. Without `up` it only cuts decimals that `step` lacks. */
  static cutOffNum(value: number, step: number, up?: boolean): number | string {
    if (!(step > 0)) return value;
    if (up !== undefined)
      return withoutRoundingError((up ? Math.ceil : Math.floor)(withoutRoundingError(value / step)) * step);
    const digits = (String(step).split('.')[1] ?? '').length;
    const [whole = '', decimals = ''] = String(value).split('.');
    if (!decimals) return value;
    return digits ? `${whole}.${decimals.slice(0, digits).padEnd(digits, '0')}` : whole;
  }

  static getResourcesStr(value: unknown, decimals = 1): string {
    return shorten(value, 1 / 10 ** decimals, [yi, wan(1_000_000)], wholeBelow1000);
  }

  static getScoreStr(value: unknown, decimals = 2): string {
    const units = [
      { ...yi, label: () => 'y' },
      { ...wan(WAN), label: () => 'w' },
    ];
    return shorten(value, 1 / 10 ** decimals, units, number => String(Math.ceil(number)));
  }

  static getBloodStr(value: unknown): string {
    return shorten(value, 1, [{ ...yi, label: () => App.tr(5052) }], number => String(Math.ceil(number)));
  }

  static getBossHarmStr(value: unknown, decimals = 1): string {
    return shorten(value, 1 / 10 ** decimals, [wan(100_000)], wholeBelow1000);
  }

  /** Shortens numbers from `threshold` on. Decimals appear only up to `digits` digits in all. */
  static getExpStr(value: number, digits: number, threshold: number): string {
    if (value < threshold || threshold < WAN) return String(value);
    const [by, unit] = value < YI ? [WAN, 20] : [YI, 21];
    const [whole = '', decimals = ''] = String(value / by).split('.');
    const more = decimals.slice(0, Math.max(0, digits - whole.length));
    return whole + (more && `.${more}`) + App.tr(unit);
  }

  static getCountSplitStr(value?: number): string | undefined {
    if (value === undefined || value === null) return undefined;
    const [whole = '', ...decimals] = String(value).split('.');
    return [whole.replace(/\B(?=(\d{3})+$)/g, ','), ...decimals].join('.');
  }

  static NumberToChinese(number: number): string {
    if (number < 0) return '';
    if (number === 0) return App.tr(10);
    if (number >= 10 && number < 20) return App.tr(24) + (number > 10 ? App.tr(number) : '');
    let text = '';
    let gap = false;
    for (let left = number, place = 0; left > 0; left = Math.floor(left / WAN), place++) {
      const section = left % WAN;
      if (gap) text = App.tr(10) + text;
      if (section) text = StringUtils.SectionToChinese(section) + (place ? App.tr(19 + place) : '') + text;
      gap = section > 0 && section < 1000;
    }
    return text;
  }

  /** Returns up to four digits in Chinese, each followed by its place value. */
  static SectionToChinese(section: number): string {
    let text = '';
    let zero = false;
    for (const [place, digit] of [...String(section)].reverse().entries()) {
      if (digit === '0') {
        zero = text !== '';
        continue;
      }
      text = App.tr(10 + Number(digit)) + (place ? App.tr(23 + place) : '') + (zero ? App.tr(10) : '') + text;
      zero = false;
    }
    return text;
  }

  static isInteger(value: unknown): boolean {
    return Number.isInteger(value);
  }

  // ---- measuring -------------------------------------------------------------------------------------------------

  /** Returns the length of a text in narrow characters. Wide ones count twice. */
  static strlen(text: string): number {
    const narrow = (code: number) => (code >= 1 && code <= 126) || (code >= 65376 && code <= 65439);
    return [...text].reduce((sum, char) => sum + (narrow(char.charCodeAt(0)) ? 1 : 2), 0);
  }

  static getStringWidth(text: string, size: number): number {
    return text && size ? text.length * size : 0;
  }

  /** Spreads the letters of a text, or several texts, over a width by adding spaces. */
  static setLabelJustify(parts: string | string[], width: number, size: number, returnSpacing = false): string {
    const pieces = typeof parts === 'string' ? [...parts] : parts;
    const widthOf = (text: string) => [...text].reduce((sum, char) => sum + charWidth(char, TEXT_FONT, size), 0);
    const words = pieces.reduce((sum, piece) => sum + widthOf(piece), 0);
    const room = (width - words) / Math.max(1, pieces.length - 1) / widthOf(' ');
    const spacing = pieces.length > 1 && room >= 1 ? ' '.repeat(Math.floor(withoutRoundingError(room))) : '';
    return returnSpacing ? spacing : pieces.join(spacing);
  }

  static trimSpace(text: string): string {
    const words = text.trim();
    return words.includes('\n') ? text : words;
  }
}
