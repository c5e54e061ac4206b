import { App } from '../../core/App';
import { ui } from '../../core/ui';

/** Closes the windows of something that has ended. If one of them was open, a toast shows the text with id `reason`. */
export function closeWith(reason: number, windows: readonly number[]): void {
  const wasOpen = windows.some(view => App.ViewMgr.isOpen(view));
  for (const view of windows) App.ViewMgr.close(view);
  if (wasOpen) ui.toast(App.tr(reason));
}
