import { App } from '../../core/App';
import { handIns, safely } from '../../core/handin';
import { screen } from '../../core/screen';

declare module '../../core/handin' {
  interface HandIns {
    /** Ways into the modes that the halls list, by system. They answer the view that has opened. */
    modes?: Record<number, () => unknown>;
    /** Whether an activity doubles what a mode gives, by its system. */
    doubles?: (system: number) => boolean;
  }
}

const STILL_TO_COME = 35;

/** When a hall makes room for a mode: before it opens, or not at all; for all others once they have opened. */
export type Room = 'before' | 'never';

export function enter(system: number, { view, room }: { view: number; room: Record<number, Room> }): void {
  const way = handIns.rows('modes').find(ways => ways[system])?.[system];
  if (!way) {
    screen.toast(App.tr(STILL_TO_COME));
    return;
  }
  if (room[system] === 'before') App.ViewMgr.close(view);
  const opened = safely(`mode ${system}`, way, undefined);
  if (opened && !room[system]) App.ViewMgr.close(view);
}

export const isDoubled = (system: number): boolean =>
  handIns.rows('doubles').some(doubles => safely(`doubled mode ${system}`, () => doubles(system), false));
