import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';

const SYSTEM = 58;
const HALL = 48000;
const OWN = 48001;
const FIGHT = 48002;

export class RecordCtrl extends BaseCtrl {
  /**
   * Opens the hall on a list (below 0: one of the player's own), and optionally one of its fights: `style` is its kind,
   * `fid` its id, and `reportType` the type of its report. Returns the view that was opened last.
   */
  openView(list?: number, style?: number, fid?: number | string, reportType?: number): unknown {
    if (!GameUtils.systemCanOpen(SYSTEM)) return undefined;
    const view = list !== undefined && list < 0 ? App.ViewMgr.open(OWN, list) : App.ViewMgr.open(HALL, list);
    return style && fid ? App.ViewMgr.open(FIGHT, list ?? 0, style, fid, reportType) : view;
  }
}
