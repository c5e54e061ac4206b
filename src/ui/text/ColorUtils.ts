import { App } from '../../core/App';
import { type Label, parseMarkup, readableColors } from '../../engine';
import { StringUtils } from './StringUtils';

const cQuality = {
  white: 0x6b5945,
  green: 0x5d8e17,
  blue: 0x068392,
  purple: 0x890b8a,
  orange: 0xb64f01,
  red: 0xad1800,
  pink: 0xb57ca9,
};
const cQualityFly = {
  white: 0xffffff,
  green: 0x7edf60,
  blue: 0x69d7e1,
  purple: 0xdd78d7,
  orange: 0xef8d2d,
  red: 0xec5656,
  gold: 0xb57ca9,
};
/** Darker replacements for the colours of texts and qualities, which are hard to read on parchment. */
const INKS: [ink: number, colours: number[]][] = [
  [0x2d6400, [0x479000, 0x70a53d, 0x5c9822, 0x62a12f, 0x3b8a3d, 0x3f8000, 0x5d8e17, 0x367607, 0x307608, 0x307607]],
  [0x544f4a, [0x66615c, 0x70655a, 0x6a6a63]],
  [0x04626e, [0x068392]],
  [0x8f3d00, [0xb64f01]],
  [0xa81a69, [0xb57ca9, 0xd6368f]],
  [0x7a2e1e, [0xa94f3a, 0x8a3a28]],
  [0x7a4418, [0x986232]],
  [0xad1800, [0xd82222, 0xd04734]],
];
for (const [ink, colours] of INKS) for (const colour of colours) readableColors.set(colour, ink);

/** Text ids of the colours' names. */
const COLOUR_NAMES = [3320, 3321, 3322, 3323, 3324, 3325, 3352];

/** Returns the entry of a quality from 1 to 7. Any other quality counts as 1. */
const byQuality = <T>(entries: readonly T[], quality: number): T => entries[quality - 1] ?? entries[0]!;

/** Colours of qualities, and of amounts that are sufficient or not. */
export class ColorUtils {
  static readonly cQuality = cQuality;
  static readonly cQualityFly = cQualityFly;
  static readonly _cc = { white: 0xffffff, ful: 0x5d8e17, lack: 0xad1800 };

  /** Returns the markup colour of a sufficient or insufficient amount. */
  static enough(isEnough: boolean): string {
    return isEnough ? '#3F8000' : '#AD1800';
  }

  static getHexColorByQuality(quality: number): number {
    return byQuality(Object.values(cQuality), quality);
  }

  /** Returns a brighter colour, for texts that rise over pictures. */
  static getHexFlyColorByQuality(quality: number): number {
    return byQuality(Object.values(cQualityFly), quality);
  }

  static getHtmlColorByQuality(quality: number): string {
    return ColorUtils.hex2htm(ColorUtils.getHexColorByQuality(quality));
  }

  static getHtmlColorByQuality2(quality: number): string {
    return ColorUtils.hex2htm(ColorUtils.getHexFlyColorByQuality(quality));
  }

  static getDescColorByQuality(quality: number): string {
    return App.tr(byQuality(COLOUR_NAMES, quality));
  }

  static hex2htm(color: number, hash = true): string {
    return (hash ? '#' : '') + color.toString(16).padStart(6, '0').toUpperCase();
  }

  static getColorTxtByQuality(text: string, quality: number): string {
    return StringUtils.toHtmlStr(text, ColorUtils.getHtmlColorByQuality(quality));
  }

  static setTextColorByQuality(label: Label, text: string, quality: number): void {
    label.textFlow = parseMarkup(ColorUtils.getColorTxtByQuality(text, quality));
  }

  static setTextColorByQualityAndType(label: Label, text: string, quality: number): void {
    ColorUtils.setTextColorByQuality(label, text, quality);
  }

  /** Gives each letter the colour of another quality: from red down to white, then from red again. */
  static setLabelColorful(label: Label | undefined): void {
    if (!label?.text) return;
    label.textFlow = [...label.text].map((text, index) => ({
      text,
      color: ColorUtils.getHexColorByQuality(6 - (index % 6)),
    }));
  }
}
