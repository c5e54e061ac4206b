import { App } from '../core/App';
import { DAY_S, type Label } from '../engine';
import { by } from '../ui/row';
import { DateUtils } from '../ui/text/DateUtils';

export class SetUtils {
  /** Shows how long the player still has an appearance. `seconds` is the remaining time when it was loaded. */
  static judeTime(label: Label, seconds: number, permanentText: string): void {
    if (Number(seconds) === -1) {
      label.text = permanentText;
      return;
    }
    const left = Math.max(0, seconds - App.UserData.avatar.getLeadTime());
    label.text =
      left >= DAY_S ? App.tr(1251, Math.floor(left / DAY_S)) : App.tr(1252, DateUtils.formatByType(left * 1000, 1));
  }

  /** Sorts a list by a column. Entries that the player lacks (`grey`) come last. */
  static sort<K extends string, T extends Record<K, number> & { grey?: boolean }>(rows: T[], key = 'id' as K): T[] {
    return rows.sort(
      by(
        ({ grey = false }) => Number(grey),
        row => row[key],
      ),
    );
  }
}
