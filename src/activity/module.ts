import { App } from '../core/App';
import { defineModule } from '../core/module';
import { ActivityConfig } from './framework/ActivityConfig';
import { ActivityConst } from './framework/ActivityConst';
import { ActivityCtrl } from './framework/ActivityCtrl';
import { ActivityModel } from './framework/ActivityModel';
import { ActivityProxy } from './framework/ActivityProxy';

export default defineModule({
  configs: { ActivityConfig },
  ctrls: { 10010: ActivityCtrl },
  models: { activity: ActivityModel },
  loads: { 2101: () => ActivityProxy.inst().activityReq() },
  channel: { rechargeChanged: () => App.EventMgr.event(ActivityConst.ACTIVITY_SDK_UPDATE_RECHARGE) },
});
