import { ActivityIds } from '../../common/activity/ActivityConst';
import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { MonthlyFundController } from './MonthlyFundController';
import { FUNDS, MonthlyFundConst, MonthlyFundModel } from './MonthlyFundModel';
import { MonthlyFundProxy } from './MonthlyFundProxy';

export default defineModule({
  ctrls: { 10074: MonthlyFundController },
  models: { monthlyFund: MonthlyFundModel },
  loginRequests: { 2127: () => MonthlyFundProxy.inst().mFundLoadReq() },
  emitAfterLogin: [MonthlyFundConst.MONTHLYFUND_UPDATE],
  activitySystems: [
    {
      ids: FUNDS,
      entrance: 200,
      entranceInfo: row => App.UserData.monthlyFund.entranceInfo(row),
      actStateChange: (id, type) => App.UserData.monthlyFund.actStateChange(id, type),
    },
  ],
  jumps: { 4514: { run: () => App.CtrlMgr.getCtrl(10074)?.open(ActivityIds.MonthlyFund128) } },
});
