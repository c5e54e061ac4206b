import type { Display } from '../../../engine';
import { type ProgressBar, UIUtils } from '../../../ui';

interface HealthParts {
  bar: ProgressBar;
  /** Who has fallen is grey, and marked. */
  icon?: Display;
  fallen?: Display;
}

/** What a run has left of somebody's health, from 0 to 1. Who lives has at least one per cent. */
export function showHealth(left: number, { bar, icon, fallen }: HealthParts): void {
  const lives = left > 0;
  bar.labelFunction = () => `${lives ? Math.max(1, Math.round(left * 100)) : 0}%`;
  bar.setProgressValue(Math.max(0, left) * 100, 100);
  UIUtils.setGrayFilter(icon, !lives);
  if (fallen) fallen.visible = !lives;
}
