import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { BOUNDARY } from './BoundaryVo';

const SCREEN = 48400;

export class BoundaryCtrl extends BaseCtrl {
  open(tip = true) {
    return GameUtils.systemCanOpen(BOUNDARY, tip) ? App.ViewMgr.open(SCREEN) : undefined;
  }
}
