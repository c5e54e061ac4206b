import { scenes, takesPart } from '../common/scenes';
import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { safely } from '../core/contributions';
import { toastComingSoon } from '../core/gates';
import { ui } from '../core/ui';
import { CITY, FIELD } from '../core/views/screens';
import { UIUtils } from '../ui';
import { CityEvent } from './CityEvent';

const LEAVE_THE_EVENT_FIRST = 1343;

/** Owns the home screen, and moves the player from scene to scene: full-screen views that take turns on the lowest layer. */
export class CityCtrl extends BaseCtrl {
  constructor() {
    super();
    ui.switchTo = this.switchTo.bind(this);
  }

  /** Brings a scene to the front. A battle about to start asks for the field only if it stands already. */
  switchTo(target: number, open = true): void {
    const scene = scenes().find(([view]) => view === target)?.[1];
    if (App.ViewMgr.isOpen(target) && !scene?.stays) return;
    if (target !== CITY && open && !scene) {
      // Nobody leaves for an empty stage.
      toastComingSoon();
      this.switchTo(CITY);
      return;
    }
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

  /** Back to the idle field, which has to wait while the player takes part in an event. */
  toField(): void {
    if (scenes().some(takesPart)) ui.toast(App.tr(LEAVE_THE_EVENT_FIRST));
    else this.switchTo(FIELD);
  }
}
