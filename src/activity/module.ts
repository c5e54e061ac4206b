import { App } from '../core/App';
import { defineModule } from '../core/module';
import { ActivityConfig } from './ActivityConfig';
import { ActivityConst } from './ActivityConst';
import { ActivityCtrl } from './ActivityCtrl';
import { ActivityModel } from './ActivityModel';
import { ActivityProxy } from './ActivityProxy';

export default defineModule({
  configs: { ActivityConfig },
  ctrls: { 10010: ActivityCtrl },
  models: { activity: ActivityModel },
  loads: { 2101: () => ActivityProxy.inst().activityReq() },
  channel: { rechargeChanged: () => App.EventMgr.event(ActivityConst.ACTIVITY_SDK_UPDATE_RECHARGE) },
});
