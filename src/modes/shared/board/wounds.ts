import type { Display } from '../../../engine';
import { type ProgressBar, UIUtils } from '../../../ui';

interface HealthParts {
  bar: ProgressBar;
  /** Turns grey when the general has fallen; `fallen` then appears. */
  icon?: Display;
  fallen?: Display;
}

/** Shows the remaining health of a general, from 0 to 1. A survivor shows at least 1%. */
export function showHealth(left: number, { bar, icon, fallen }: HealthParts): void {
  const isAlive = left > 0;
  bar.labelFunction = () => `${isAlive ? Math.max(1, Math.round(left * 100)) : 0}%`;
  bar.setProgressValue(Math.max(0, left) * 100, 100);
  UIUtils.setGrayFilter(icon, !isAlive);
  if (fallen) fallen.visible = !isAlive;
}
