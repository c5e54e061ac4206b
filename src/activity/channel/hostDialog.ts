import { screen } from '../../core/screen';
import { clock } from '../../engine';

const DOUBLE_TAP_MS = 400;
let shownAt = Number.NEGATIVE_INFINITY;

/** Has the host open a dialog of its own, a double tap only one. It may take its time, or never answer: the player hears why. */
export function openHostDialog(hint: string, open: () => void): void {
  if (clock.now - shownAt < DOUBLE_TAP_MS) return;
  shownAt = clock.now;
  screen.toast(hint);
  open();
}
