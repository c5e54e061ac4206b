import { App } from '../../core/App';
import { screen } from '../../core/screen';

/** How a hall's button leads into a mode. */
export interface Way {
  view?: number;
  ctrl?: number;
  /** The controller's method; it answers whether a view has opened. */
  open?: string;
  /** When the hall makes room: before the mode opens, after it has, or not at all. */
  closes?: 'before' | 'opened';
}

export type Ways = Record<number, Way>;

const SHARED: Ways = {
  36: { ctrl: 10045, open: 'openCampTrialView', closes: 'opened' },
  49: { ctrl: 10096, open: 'openView', closes: 'opened' },
};

export const EXPEDITION_WAYS: Ways = {
  ...SHARED,
  15: { view: 40101 },
  23: { ctrl: 10033, open: 'openDiffcultView', closes: 'opened' },
  25: { view: 41710, closes: 'before' },
  26: { ctrl: 10046, open: 'open', closes: 'before' },
  37: { ctrl: 10016, open: 'openBattleView', closes: 'opened' },
  38: { ctrl: 10062, open: 'openBossView' },
  66: { ctrl: 10135, open: 'openMainView' },
  70: { ctrl: 10153, open: 'openView', closes: 'opened' },
  71: { ctrl: 10154, open: 'openTerritoryView', closes: 'opened' },
  74: { ctrl: 10159, open: 'openView', closes: 'opened' },
  76: { ctrl: 10161, open: 'openView', closes: 'opened' },
};

export const TREASURE_WAYS: Ways = {
  ...SHARED,
  26: { ctrl: 10046, open: 'open' },
  46: { ctrl: 10089, open: 'openStudyView', closes: 'opened' },
  52: { ctrl: 10107, open: 'openMatchView', closes: 'opened' },
  62: { ctrl: 10127, open: 'openFarmView', closes: 'opened' },
  68: { ctrl: 10137, open: 'openPavilionView', closes: 'opened' },
};

const STILL_TO_COME = 35;

export function enter({ view, ctrl, open = 'open', closes }: Way, hall: number): void {
  const mode = ctrl ? App.CtrlMgr.getCtrl(ctrl) : undefined;
  if (ctrl && !mode) {
    screen.toast(App.tr(STILL_TO_COME));
    return;
  }
  if (closes === 'before') App.ViewMgr.close(hall);
  const opened = view ? App.ViewMgr.open(view) : mode[open]();
  if (closes === 'opened' && opened) App.ViewMgr.close(hall);
}
