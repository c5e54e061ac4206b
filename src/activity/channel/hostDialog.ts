import { ui } from '../../core/ui';
import { stage } from '../../engine';

/** Opens a dialog of the host. The toast explains the wait, because the host may be slow or never reply. */
export function openHostDialog(hint: string, open: () => void): void {
  if (stage.touches.isAccidental) return;
  ui.toast(hint);
  open();
}
