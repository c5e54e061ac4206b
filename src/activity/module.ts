import { defineModule } from '../core/module';
import { ActivityConfig } from './ActivityConfig';
import { ActivityCtrl } from './ActivityCtrl';
import { ActivityModel } from './ActivityModel';
import { ActivityProxy } from './ActivityProxy';

export default defineModule({
  configs: { ActivityConfig },
  ctrls: { 10010: ActivityCtrl },
  models: { activity: ActivityModel },
  loads: { 2101: () => ActivityProxy.inst().activityReq() },
});
