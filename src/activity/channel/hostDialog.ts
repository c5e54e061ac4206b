import { ui } from '../../core/ui';
import { stage } from '../../engine';

/** Opens a dialog of the host, only one after a double tap. The toast explains the wait: the host may never reply. */
export function openHostDialog(hint: string, open: () => void): void {
  if (stage.touches.isAccidental) return;
  ui.toast(hint);
  open();
}
