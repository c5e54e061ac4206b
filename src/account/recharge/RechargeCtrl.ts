import { ActivityIds } from '../../common/activity/ActivityConst';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import { BaseCtrl } from '../../core/base';
import { RECHARGE_WINDOW } from '../../core/views/screens';
import { RechargeEvent } from './RechargeEvent';
import { RechargeProxy } from './RechargeProxy';

export class RechargeCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(RechargeEvent.CHANGE_RECH, this.#reopen, this);
    // A payment is often confirmed during the next login. The player's record has just been loaded, so from here on
    // only the push reports the payment.
    App.EventMgr.on(AvatarEvent.AVATAR_LOAD_FIN, () => RechargeProxy.inst().registerPushMsg(), this);
  }

  #reopen(): void {
    App.ViewMgr.close(RECHARGE_WINDOW);
    App.ViewMgr.open(RECHARGE_WINDOW, ActivityIds.Recharge);
  }
}
