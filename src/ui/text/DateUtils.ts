import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { DAY_S, HOUR_S, MINUTE_S } from '../../engine';

export const twoDigits = (value: number): string => String(Math.floor(value)).padStart(2, '0');

/** Formats 0 as one digit, and other values with two. */
const zeroOrTwo = (value: number): string => (value ? twoDigits(value) : '0');

/** Times come from servers. Invalid ones count as 0. */
const toNumber = (value: unknown): number => Number(value) || 0;

const split = (seconds = 0) => ({
  days: Math.floor(seconds / DAY_S),
  hours: Math.floor((seconds % DAY_S) / HOUR_S),
  allHours: Math.floor(seconds / HOUR_S),
  minutes: Math.floor((seconds % HOUR_S) / MINUTE_S),
  rest: Math.floor(seconds % MINUTE_S),
});

function dateParts(instant = 0) {
  const date = new Date(instant);
  return {
    year: date.getFullYear(),
    month: date.getMonth() + 1,
    day: date.getDate(),
    hour: twoDigits(date.getHours()),
    minute: twoDigits(date.getMinutes()),
    second: twoDigits(date.getSeconds()),
  };
}

const clockOf = (instant?: number): string => {
  const { hour, minute } = dateParts(instant);
  return `${hour}:${minute}`;
};

/** Number of the format "3天2小时": the two largest units of a time in seconds. */
export const TWO_UNITS = 15;

type Formatter = (value: number, extra?: any) => string;

/** Formats durations and dates. Screens select a format by number. */
export class DateUtils {
  /** Returns the time of the device's clock. */
  static getTime(inSeconds = false): number {
    return inSeconds ? Math.floor(Date.now() / 1000) : Date.now();
  }

  static formatByType(value: number, form = 2, extra?: unknown): string {
    const [unit, write] = FORMS[form] ?? [];
    if (!write) return '';
    return write(unit === 'ms' ? Math.ceil(toNumber(value) / 1000) : toNumber(value), extra);
  }

  /** Whether a format expects seconds instead of milliseconds. */
  static inSeconds(form: number): boolean {
    return form === TWO_UNITS || form === 17;
  }

  /** Returns a duration like "26:03:09". */
  static getFormatBySecond1(seconds?: number): string {
    const { allHours, minutes, rest } = split(seconds);
    return [allHours, minutes, rest].map(twoDigits).join(':');
  }

  /** Returns a date and time like "2024-3-5 09:07:03"; with `extra` 2 only the date, with 3 in two lines. */
  static getFormatBySecond2(instant: number, extra = 1): string {
    const { year, month, day, hour, minute, second } = dateParts(instant);
    if (extra === 2) return `${year}.${month}.${day}`;
    return `${year}-${month}-${day}${extra === 3 ? '\n' : ' '}${hour}:${minute}:${second}`;
  }

  /** Returns minutes and seconds of a duration like "02:05", without its hours. */
  static getFormatBySecond3(seconds?: number): string {
    const { minutes, rest } = split(seconds);
    return `${twoDigits(minutes)}:${twoDigits(rest)}`;
  }

  /** Returns only the largest unit. */
  static getFormatBySecond4(seconds = 0): string {
    const { allHours } = split(seconds);
    const minutes = Math.floor(seconds / MINUTE_S);
    if (allHours > 24) return Math.floor(allHours / 24) + App.tr(1128);
    if (allHours > 0) return allHours + App.tr(1129);
    return minutes > 0 ? minutes + App.tr(1130) : seconds + App.tr(3428);
  }

  static getFormatBySecond5(seconds: number, letters = false): string {
    return DateUtils.#units(seconds, letters, false);
  }

  static getFormatBySecond13(seconds: number, letters = false): string {
    return DateUtils.#units(seconds, letters, true);
  }

  /** Returns all units from the largest down to minutes. Seconds follow for less than a day, or with `always`. */
  static #units(seconds: number, letters: boolean, always: boolean): string {
    if (seconds <= 0) return '';
    const [d, h, m, s] = letters ? ['d', 'h', 'm', 's'] : [27, 28, 29, 30].map(id => App.tr(id));
    const { days, hours, minutes, rest } = split(seconds);
    const tail = rest ? twoDigits(rest) + s : '';
    if (days) return `${days}${d}${zeroOrTwo(hours)}${h}${zeroOrTwo(minutes)}${m}${always ? tail : ''}`;
    if (hours) return `${hours}${h}${zeroOrTwo(minutes)}${m}${tail}`;
    return minutes ? `${minutes}${m}${tail}` : tail;
  }

  /** Returns the time of day like "09:07". Formats 8 and 10 do the same for milliseconds, 10 with seconds. */
  static getFormatBySecond6(seconds: number): string {
    return clockOf(seconds * 1000);
  }

  /** Returns days, hours and minutes of a duration, even if they are 0. */
  static getFormatBySecond7(seconds: number): string {
    const { days, hours, minutes } = split(seconds);
    return `${days}${App.tr(27)}${hours}${App.tr(28)}${minutes}${App.tr(29)}`;
  }

  static getFormatBySecond8(instant: number): string {
    return clockOf(instant);
  }

  /** Returns hours and minutes of a duration like "26:03". */
  static getFormatBySecond9(seconds?: number): string {
    const { allHours, minutes } = split(seconds);
    return `${twoDigits(allHours)}:${twoDigits(minutes)}`;
  }

  static getFormatBySecond10(instant: number): string {
    return `${clockOf(instant)}:${dateParts(instant).second}`;
  }

  /** Returns a date like "2024-03-05". */
  static getFormatBySecond11(instant: number, separator = '-'): string {
    const { year, month, day } = dateParts(instant);
    return [year, twoDigits(month), twoDigits(day)].join(separator);
  }

  /** Returns a date and time like "03-05 09:07". Formats 14, 18 and 19 have Chinese units. */
  static getFormatBySecond12(instant?: number): string {
    const { month, day } = dateParts(instant);
    return `${twoDigits(month)}-${twoDigits(day)} ${clockOf(instant)}`;
  }

  static getFormatBySecond14(instant?: number): string {
    const { month, day, hour, minute } = dateParts(instant);
    return twoDigits(month) + App.tr(31) + twoDigits(day) + App.tr(32) + hour + App.tr(33) + minute + App.tr(34);
  }

  /** Returns the two largest units. */
  static getFormatBySecond15(seconds?: number): string {
    const left = Math.max(0, toNumber(seconds));
    const write = (count: number, label: string) => twoDigits(count) + label;
    if (left > DAY_S) return GameUtils.unitFormat(left, [DAY_S, HOUR_S], [App.tr(1128), App.tr(3429)], write);
    if (left > HOUR_S) return GameUtils.unitFormat(left, [HOUR_S, MINUTE_S], [App.tr(3429), App.tr(1130)], write);
    return GameUtils.unitFormat(left, [MINUTE_S, 1], [App.tr(1130), App.tr(3428)], write);
  }

  /** Returns a duration like "01h05m", or "00m45s" for less than an hour. */
  static getFormatBySecond16(seconds: number): string {
    const { allHours, minutes, rest } = split(seconds);
    return allHours > 0 ? `${twoDigits(allHours)}h${twoDigits(minutes)}m` : `${twoDigits(minutes)}m${twoDigits(rest)}s`;
  }

  /** Like format 4, but rounded up. */
  static getFormatBySecond17(seconds = 0): string {
    const { allHours } = split(seconds);
    if (allHours > 24) return Math.ceil(allHours / 24) + App.tr(1128);
    if (allHours > 0) return allHours + App.tr(1129);
    return seconds >= MINUTE_S ? Math.ceil(seconds / MINUTE_S) + App.tr(1130) : seconds + App.tr(3428);
  }

  static getFormatBySecond18(instant?: number): string {
    return `${DateUtils.getFormatBySecond19(instant)} ${clockOf(instant)}`;
  }

  static getFormatBySecond19(instant?: number): string {
    const { month, day } = dateParts(instant);
    return twoDigits(month) + App.tr(33) + twoDigits(day) + App.tr(34);
  }

  /** Returns the seconds since midnight. */
  static getFormateBySecond20(): number {
    const now = new Date();
    return now.getHours() * HOUR_S + now.getMinutes() * MINUTE_S + now.getSeconds();
  }
}

/** Input of each format: milliseconds rounded up to seconds, or the unchanged value. */
const FORMS: Record<number, ['ms' | 'as is', Formatter]> = {
  1: ['ms', DateUtils.getFormatBySecond1],
  2: ['as is', DateUtils.getFormatBySecond2],
  3: ['ms', DateUtils.getFormatBySecond3],
  4: ['ms', DateUtils.getFormatBySecond4],
  5: ['ms', seconds => DateUtils.getFormatBySecond5(seconds)],
  6: ['ms', DateUtils.getFormatBySecond6],
  7: ['ms', DateUtils.getFormatBySecond7],
  8: ['as is', DateUtils.getFormatBySecond8],
  9: ['ms', DateUtils.getFormatBySecond9],
  10: ['as is', DateUtils.getFormatBySecond10],
  12: ['as is', DateUtils.getFormatBySecond12],
  13: ['ms', seconds => DateUtils.getFormatBySecond13(seconds)],
  14: ['as is', DateUtils.getFormatBySecond14],
  15: ['as is', DateUtils.getFormatBySecond15],
  17: ['as is', DateUtils.getFormatBySecond17],
};
