import { ui } from '../../core/ui';
import { stage } from '../../engine';

/** Has the host open a dialog of its own, a double tap only one. It may take its time, or never answer: the player hears why. */
export function openHostDialog(hint: string, open: () => void): void {
  if (stage.touches.isAccidental) return;
  ui.toast(hint);
  open();
}
