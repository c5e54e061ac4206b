import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { handIns } from '../core/handin';
import { screen } from '../core/screen';
import type { BaseUiView } from '../core/views/BaseUiView';
import { JUMPS, type JumpRow } from './jumps';
import { UIUtils } from './UIUtils';

/** The layers that cover each other, bottom to top. */
const COVERING = ['Fight', 'UI', 'UI_Main', 'UI_Main_Pop', 'UI_Main_Top', 'UI_Popup_Top'];
const TOMB = 3801;
const TOMB_RETRY_MS = 300;

/** Takes a jump id from a table, a link or a button to the screen that it means. */
export class JumpUtils {
  static async jumpToView(id: number | string, ...extra: unknown[]): Promise<void> {
    await JumpUtils.#jump(Number.parseInt(String(id), 10), extra, true);
  }

  static async #jump(id: number, extra: unknown[], mayRepeat: boolean): Promise<void> {
    const row = JUMPS[id];
    const handed = handIns.jumps.get(id);
    if (handed?.run) {
      handed.run(...extra);
      return;
    }
    if (!row || !isBuilt(row)) {
      screen.toast(App.tr(35));
      return;
    }
    if (!isOpen(row)) return;
    const target = await reach(row, extra);
    if (!target?.parent) return;
    JumpUtils.closeTopUIView(target);
    // Closing what lay above may have taken the target with it: then once more, now that nothing lies there.
    if (target.parent || !mayRepeat) return;
    if (id === TOMB)
      App.TimerManager.doTimer(TOMB_RETRY_MS, 1, () => void JumpUtils.#jump(id, extra, false), JumpUtils);
    else await JumpUtils.#jump(id, extra, false);
  }

  /** Brings a view to the front and closes everything on the layers above its own. */
  static closeTopUIView(view: BaseUiView): void {
    const layer = COVERING.indexOf(view.parent?.name ?? '');
    if (layer < 0) return;
    view.topView();
    for (const above of COVERING.slice(layer + 1)) UIUtils.closeFullView(above);
  }
}

/** Whether there is a module that the jump leads to. */
const isBuilt = ({ view, ctrl }: JumpRow): boolean =>
  (view === undefined || App.ViewMgr.isRegister(view)) && (ctrl === undefined || App.CtrlMgr.isExists(ctrl));

/** Every gate is tried, so that the player reads all that is missing. */
function isOpen({ systems = [], activity }: JumpRow): boolean {
  const open = systems.map(system => GameUtils.systemCanOpen(system));
  if (activity) open.push(App.CtrlMgr.getCtrl(10010)?.canOpen(activity) ?? false);
  return open.every(Boolean);
}

async function reach(row: JumpRow, extra: unknown[]): Promise<BaseUiView | undefined> {
  const args = [...(row.args ?? []), ...(row.extra ? extra : [])];
  if (row.city) App.CtrlMgr.getCtrl(10002)?.switchTo(row.city);
  if (row.view) return App.ViewMgr.open(row.view, ...args);
  if (row.event) App.EventMgr.event(row.event);
  const ctrl = row.ctrl ? App.CtrlMgr.getCtrl(row.ctrl) : undefined;
  return ctrl?.[row.call ?? 'open']?.(...args);
}
