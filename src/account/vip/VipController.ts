import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { SYSTEM } from './VipModel';

/** Opens the window of the VIP levels. */
export class VipController extends BaseCtrl {
  open() {
    return GameUtils.systemCanOpen(SYSTEM) ? App.ViewMgr.open(41600) : undefined;
  }
}
