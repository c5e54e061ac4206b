import { App } from '../core/App';
import type { Label, TextInput } from '../engine';

const HOUR = 3600;
const HOURS_PER_DAY = 24;

/** Shows how many characters can still be entered. */
export function showCharactersLeft(label: Label, { maxChars, text }: TextInput): void {
  label.text = App.tr(2122, Math.max(0, maxChars - text.length));
}

export class UnioUtils {
  /** Shows how long ago something happened. */
  static swithTime(label: Label, seconds: number): void {
    const hours = seconds / HOUR;
    if (hours >= HOURS_PER_DAY) label.textFlow = App.tr2(2157, Math.floor(hours / HOURS_PER_DAY));
    else if (hours >= 1) label.textFlow = App.tr2(2158, Math.floor(hours));
    else label.textFlow = App.tr2(2159, Math.max(1, Math.floor(seconds / 60)));
  }

  /** Shows when a player was last online. */
  static showOnline(label: Label, seconds = 0): void {
    if (seconds > 0) UnioUtils.swithTime(label, seconds);
    else label.textFlow = App.tr2(2156);
  }
}
