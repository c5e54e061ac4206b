import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { VIP_WINDOW } from '../../core/views/screens';
import { SYSTEM } from './VipModel';

/** Opens the window of the VIP levels. */
export class VipController extends BaseCtrl {
  open() {
    return GameUtils.systemCanOpen(SYSTEM) ? App.ViewMgr.open(VIP_WINDOW) : undefined;
  }
}
