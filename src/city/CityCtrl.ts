import { LEAVE_EVENT_FIRST, scenes, takesPart } from '../common/scenes';
import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { toastComingSoon } from '../core/boot/lazyLoader';
import { safely } from '../core/contributions';
import { ui } from '../core/ui';
import { BATTLE, CITY, IDLE_BATTLEFIELD } from '../core/views/screens';
import { UIUtils } from '../ui';
import { CityEvent } from './CityEvent';

/** Controls the home screen, and switches between scenes: full-screen views on the lowest layer, one at a time. */
export class CityCtrl extends BaseCtrl {
  constructor() {
    super();
    ui.switchTo = this.switchTo.bind(this);
  }

  /** Brings a scene to the front. If `open` is false, the idle battlefield is shown only if it is already open. */
  switchTo(target: number, open = true): void {
    const scene = scenes().find(([view]) => view === target)?.[1];
    // Line-ups cover the scenes, even the one that is already open.
    UIUtils.closeLineUps();
    if (App.ViewMgr.isOpen(target) && !scene?.stays) return;
    if (target !== CITY && open && !scene) {
      // The scene does not exist yet, and leaving the city would show an empty stage.
      toastComingSoon();
      this.switchTo(CITY);
      return;
    }
    // The result of a fight would switch to that fight's own scene when it closes.
    if (open && !ui.fighting()) App.ViewMgr.getOpenView(BATTLE)?.leave({ isReplaced: true });
    if (target === CITY) App.ViewMgr.open(CITY);
    else App.ViewMgr.close(CITY);
    this.#leaveOthers(target);
    safely(`scene ${target}`, () => scene?.enter?.(open), undefined);
    App.EventMgr.event(CityEvent.SWITCH);
    UIUtils.closeWindows();
  }

  #leaveOthers(target: number): void {
    for (const [view, scene] of scenes()) {
      if (view === target || (scene.inside && !takesPart([view, scene]))) continue;
      safely(`scene ${view}`, () => scene.exit?.(target), undefined);
    }
  }

  /** Returns to the idle battlefield, unless the player is taking part in an event. */
  toField(): void {
    if (scenes().some(takesPart)) ui.toast(App.tr(LEAVE_EVENT_FIRST));
    else this.switchTo(IDLE_BATTLEFIELD);
  }
}
