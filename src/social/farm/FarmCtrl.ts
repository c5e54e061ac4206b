import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { FarmEvent } from './FarmEvent';

const SYSTEM = 62;
/** The farm's window and its tabs. */
export const FARM_WINDOW = 48500;
export const OWN_FIELD_TAB = 48501;
export const FRIENDS_TAB = 48502;
export const CONVOYS_TAB = 48503;

export class FarmCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(FarmEvent.OPEN_FARM_VIEW, this.openMainView, this);
  }

  openMainView(): void {
    this.openFarmView();
  }

  /** Opens the farm on one of its tabs. */
  openFarmView(tab = OWN_FIELD_TAB): unknown {
    return GameUtils.systemCanOpen(SYSTEM) ? App.ViewMgr.open(FARM_WINDOW, tab) : undefined;
  }
}
