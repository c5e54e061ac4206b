import { App } from '../core/App';
import { lazyLoader, toastComingSoon } from '../core/boot/lazyLoader';
import { contributions, type Jump } from '../core/contributions';
import { GameUtils } from '../core/GameUtils';
import { ui } from '../core/ui';
import { BaseUiView } from '../core/views/BaseUiView';
import { COVERING_LAYERS } from '../core/views/LayerManager';
import { UIUtils } from './UIUtils';

/** Layers that cover each other, from bottom to top. */
const STACKED = ['Fight', ...COVERING_LAYERS];
/** Jump ids that mean "no target" in tables, as 0 and an empty column do. */
const NO_TARGET = [602, 2800, 4516, 4548];

/** Opens screens by jump id, as used by tables, links and buttons. */
export class JumpUtils {
  static async jumpToView(id: number | string, ...extra: unknown[]): Promise<void> {
    await JumpUtils.#jump(Number.parseInt(String(id), 10), extra, true);
  }

  static async #jump(id: number, extra: unknown[], mayRepeat: boolean): Promise<void> {
    const jump = contributions.jumps.get(id);
    // `activityOpen` is missing until the activities have loaded.
    if (!jump || (jump.activity && !ui.activityOpen)) {
      const hasTarget = id && !NO_TARGET.includes(id);
      if (hasTarget && !lazyLoader.defer(() => JumpUtils.jumpToView(id, ...extra))) toastComingSoon();
      return;
    }
    if (!isOpen(jump)) return;
    const target = await reach(jump, extra);
    if (!(target instanceof BaseUiView) || !target.parent) return;
    JumpUtils.closeTopUIView(target);
    // Closing the views above may have closed the target too. Then it is opened once more.
    if (target.parent || !mayRepeat) return;
    const again = () => JumpUtils.#jump(id, extra, false);
    if (jump.reopenAfterMs) App.TimerManager.doTimer(jump.reopenAfterMs, 1, () => void again(), JumpUtils);
    else await again();
  }

  /** Brings a view to the front and closes everything on the layers above it. */
  static closeTopUIView(view: BaseUiView): void {
    const layer = STACKED.indexOf(view.parent?.name ?? '');
    if (layer < 0) return;
    view.topView();
    for (const above of STACKED.slice(layer + 1)) UIUtils.closeFullView(above);
  }
}

/** Checks all conditions, so that the player sees a text for each one that is not met. */
function isOpen({ systems = [], activity }: Jump): boolean {
  const open = systems.map(system => GameUtils.systemCanOpen(system));
  if (activity) open.push(Boolean(ui.activityOpen?.(activity)));
  return open.every(Boolean);
}

function reach({ scene, view, run, args = [] }: Jump, extra: unknown[]): unknown {
  if (scene) ui.switchTo(scene);
  if (view) return App.ViewMgr.open(view, ...args, ...extra);
  return run?.(...args, ...extra);
}
