import { App } from '../core/App';
import { DAY_S, HOUR_S, type Label, MINUTE_S, type TextInput } from '../engine';

/** Shows how many characters can still be entered. */
export function showCharactersLeft(label: Label, { maxChars, text }: TextInput): void {
  label.text = App.tr(2122, Math.max(0, maxChars - text.length));
}

export class UnioUtils {
  /** Shows how long ago something happened. */
  static swithTime(label: Label, seconds: number): void {
    if (seconds >= DAY_S) label.textFlow = App.tr2(2157, Math.floor(seconds / DAY_S));
    else if (seconds >= HOUR_S) label.textFlow = App.tr2(2158, Math.floor(seconds / HOUR_S));
    else label.textFlow = App.tr2(2159, Math.max(1, Math.floor(seconds / MINUTE_S)));
  }

  /** Shows when a player was last online. */
  static showOnline(label: Label, seconds = 0): void {
    if (seconds > 0) UnioUtils.swithTime(label, seconds);
    else label.textFlow = App.tr2(2156);
  }
}
