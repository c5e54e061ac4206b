import { App } from '../../core/App';
import { lazyLoader, toastComingSoon } from '../../core/boot/lazyLoader';
import { contributions, safely } from '../../core/contributions';
import { GameUtils } from '../../core/GameUtils';
import { type Display, Group } from '../../engine';

declare module '../../core/contributions' {
  interface Contributions {
    /** Functions that open the modes of the halls, by system. Each returns the opened view. */
    modes?: Record<number, () => unknown>;
    /** Whether an activity doubles the rewards of a system, or of one of its modes. */
    doubles?: (system: number, mode?: number) => boolean;
  }
}

/** When a hall closes for a mode: before the mode opens, or never. By default, it closes after the mode has opened. */
export type ClosingRule = 'before' | 'never';

export function enter(system: number, hall: { view: number; closing: Record<number, ClosingRule> }): void {
  const { view, closing } = hall;
  const openMode = contributions.all('modes').find(modes => modes[system])?.[system];
  if (!openMode) {
    if (!lazyLoader.defer(() => enter(system, hall))) toastComingSoon();
    return;
  }
  if (closing[system] === 'before') App.ViewMgr.close(view);
  const opened = safely(`mode ${system}`, openMode, undefined);
  if (opened && !closing[system]) App.ViewMgr.close(view);
}

const isDoubled = (system: number, mode?: number): boolean =>
  contributions.all('doubles').some(doubles => safely(`doubled mode ${system}`, () => doubles(system, mode), false));

/** The mark is at a corner, so that the text stays readable. On tabs it is lower, because their strip would clip it. */
const [ON_BUTTON, ON_TAB] = [
  { width: 50, height: 26, x: -4, y: -9 },
  { width: 46, height: 24, x: -2, y: -3 },
];

/** Marks a button or tab whose mode gives double rewards at the moment. */
export function markDoubled(target: Display | undefined, system: number, mode?: number): void {
  if (!(target instanceof Group)) return;
  GameUtils.decorateDisplay(target, { remove: true });
  if (!isDoubled(system, mode)) return;
  const decorateInfo = mode === undefined ? ON_BUTTON : ON_TAB;
  GameUtils.decorateDisplay(target, { type: 'Image', createParam: ['com_font_sbei2_png'], decorateInfo });
}
