import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { screen } from '../core/screen';
import { LayerManager } from '../core/views/LayerManager';
import { UIUtils } from '../ui';
import { CityEvent } from './CityEvent';

/** The scenes: full-screen views that take turns on the lowest layer. */
export const CITY = 20100;
export const FIELD = 30200;
const SLOPE = 45000;
const CONTEST = 45200;
const PLAINS = 47001;

const IDLE_CTRL = 10008;
const PLAINS_CTRL = 10104;
const STILL_TO_COME = 35;

/** What a change of scene clears away. */
const WINDOWS = [LayerManager.UI_Main, LayerManager.UI_Main_Pop, LayerManager.UI_Main_Top, LayerManager.UI_Popup_Top];

const idle = () => App.CtrlMgr.getCtrl(IDLE_CTRL);
const plains = () => App.CtrlMgr.getCtrl(PLAINS_CTRL);

/** Scenes whose modules have landed; nobody leaves the city for an empty stage. */
const MODULES: Record<number, () => boolean> = {
  [FIELD]: () => idle() !== undefined,
  [PLAINS]: () => plains() !== undefined,
};

/** Owns the home screen, and moves the player from scene to scene. */
export class CityCtrl extends BaseCtrl {
  /** Brings a scene to the front. A battle about to start asks for the field only if it stands already. */
  switchTo(target: number, open = true): void {
    if (target !== FIELD && target !== PLAINS && App.ViewMgr.isOpen(target)) return;
    if (MODULES[target]?.() === false) {
      if (open) screen.toast(App.tr(STILL_TO_COME));
      return;
    }
    (this.#scenes[target] ?? this.#others)(open);
    App.EventMgr.event(CityEvent.SWITCH);
    for (const layer of WINDOWS) UIUtils.closeFullView(layer);
  }

  readonly #others = (): void => {
    App.ViewMgr.open(CITY);
    idle()?.exit();
  };

  /** Their own modules open what stands here. */
  readonly #leave = (): void => {
    App.ViewMgr.close(CITY);
    idle()?.exit();
  };

  readonly #scenes: Record<number, (open: boolean) => void> = {
    [FIELD]: open => {
      App.ViewMgr.close(CITY);
      idle()?.enter(open);
    },
    [CITY]: () => {
      this.#others();
      if (App.UserData.look('centralPlains')?.isInActivityMap) plains()?.exit();
    },
    [SLOPE]: this.#leave,
    [CONTEST]: this.#leave,
    [PLAINS]: () => {
      App.ViewMgr.close(CITY);
      idle()?.exit(true);
      plains()?.enter();
    },
  };
}

/** Calls a controller, or says that what it leads to is still to come. */
export function callOrSay(ctrl: number, call: string, ...args: unknown[]): void {
  const target = App.CtrlMgr.getCtrl(ctrl);
  if (target) target[call](...args);
  else screen.toast(App.tr(STILL_TO_COME));
}
