import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { BOUNDARY_SYSTEM } from './BoundaryVo';

const BOUNDARY_VIEW = 48400;

export class BoundaryCtrl extends BaseCtrl {
  open(tip = true) {
    return GameUtils.systemCanOpen(BOUNDARY_SYSTEM, tip) ? App.ViewMgr.open(BOUNDARY_VIEW) : undefined;
  }
}
