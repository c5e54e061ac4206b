import { ActivityConfig } from '../common/activity/ActivityConfig';
import { ActivityConst } from '../common/activity/ActivityConst';
import { ActivityModel } from '../common/activity/ActivityModel';
import { App } from '../core/App';
import { defineModule } from '../core/module';
import { ActivityCtrl } from './framework/ActivityCtrl';
import { ActivityProxy } from './framework/ActivityProxy';

export default defineModule({
  configs: { ActivityConfig },
  ctrls: { 10010: ActivityCtrl },
  models: { activity: ActivityModel },
  loginRequests: { 2101: () => ActivityProxy.inst().activityReq() },
  channel: { rechargeChanged: () => App.EventMgr.event(ActivityConst.ACTIVITY_SDK_UPDATE_RECHARGE) },
});
