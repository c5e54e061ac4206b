import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { stillToCome } from '../core/gates';
import { safely } from '../core/handin';
import { ui } from '../core/ui';
import { UIUtils } from '../ui';
import { CityEvent } from './CityEvent';
import { scenes, takesPart } from './handins';

/** The scenes: full-screen views that take turns on the lowest layer. */
export const CITY = 20100;
export const FIELD = 30200;
const SLOPE = 45000;
const CONTEST = 45200;
const PLAINS = 47001;

/** Every other scene is the city. */
const AWAY = [FIELD, SLOPE, CONTEST, PLAINS];
/** These stay open behind others: asked for again they come to the front. */
const STAYING = [FIELD, PLAINS];

const LEAVE_THE_EVENT_FIRST = 1343;

/** Owns the home screen, and moves the player from scene to scene. */
export class CityCtrl extends BaseCtrl {
  constructor() {
    super();
    ui.switchTo = this.switchTo.bind(this);
  }

  /** Brings a scene to the front. A battle about to start asks for the field only if it stands already. */
  switchTo(target: number, open = true): void {
    if (!STAYING.includes(target) && App.ViewMgr.isOpen(target)) return;
    const away = AWAY.includes(target);
    const scene = scenes().find(([view]) => view === target)?.[1];
    // Nobody leaves the city for an empty stage.
    if (away && open && !scene) {
      stillToCome();
      return;
    }
    if (away) App.ViewMgr.close(CITY);
    else App.ViewMgr.open(CITY);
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
