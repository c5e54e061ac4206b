import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { LayerManager } from '../../core/views/LayerManager';
import { SYSTEM } from './VipModel';

/** Opens the ranks of nobility. */
export class VipController extends BaseCtrl {
  constructor() {
    super();
    App.ViewMgr.register(41600, 'VipMainView', LayerManager.UI_Main);
    App.ViewMgr.register(41601, 'GfitForVipView', LayerManager.UI_Popup_Top);
  }

  open() {
    return GameUtils.systemCanOpen(SYSTEM) ? App.ViewMgr.open(41600) : undefined;
  }
}
