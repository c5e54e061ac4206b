import { ui } from '../../core/ui';
import { stage } from '../../engine';

/** Opens a dialog of the host, but not twice after a double tap. The host may never reply, so a toast gives a hint. */
export function openHostDialog(hint: string, open: () => void): void {
  if (stage.taps.ignoresTap()) return;
  ui.toast(hint);
  open();
}
