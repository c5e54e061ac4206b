import { App } from '../../core/App';
import { type Group, HOUR_S, MINUTE_S } from '../../engine';
import { HeroUtils } from '../../hero/HeroUtils';
import { DateUtils } from '../../ui';

const UNITS = [3426, 3427, 3428];

/** Shows grades and times of commissions. */
export class DelegateUtils {
  /** Shows a row of stars, with those beyond `lit` in grey. */
  static setStar(group: Group, lit: number, shown: number, image: string): void {
    HeroUtils.setImages2(group, lit, Math.max(lit, shown), image, image, true);
  }

  /** Formats the remaining time for a progress bar. */
  static timeFormat(passed: number, whole: number): string {
    return DelegateUtils.timeFormat2(whole - passed);
  }

  static timeFormat2(seconds: number): string {
    return DateUtils.getFormatBySecond1(Math.max(0, seconds));
  }

  /** Formats a time in words, without units that are zero. */
  static timeFormat3(seconds: number): string {
    return [seconds / HOUR_S, (seconds % HOUR_S) / MINUTE_S, seconds % MINUTE_S]
      .map((count, unit) => (count >= 1 ? Math.floor(count) + App.tr(UNITS[unit]!) : ''))
      .join('');
  }
}
