import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';
import type { FundBody } from './MonthlyFundModel';

const storeReply = (body: FundBody, reply: Reply): void => {
  if (!GameUtils.checkMsg(reply)) return;
  ui.gains(body.ob);
  App.UserData.monthlyFund.updateData(body);
};

export class MonthlyFundProxy extends BaseProxy {
  override pushes = { 2126: storeReply };

  /** Loads the funds. If that is refused, the login continues. */
  mFundLoadReq = this.loginRequest(2127, storeReply, { anyState: true });

  /** Claims the reward of one day, or with 0 all that are available. */
  mFundRewardReq = this.request(2125, (type: number, day: number) => ({ type, day }), {
    lock: 'eachTap',
    gains: 'ob',
    store: (body: FundBody) => App.UserData.monthlyFund.updateData(body),
  });
}
