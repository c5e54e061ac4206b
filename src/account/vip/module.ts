import { defineModule } from '../../core/module';
import { VipConfig } from './VipConfig';
import { VipController } from './VipController';
import { VipModel } from './VipModel';
import { VipProxy } from './VipProxy';

export default defineModule({
  configs: { VipConfig },
  ctrls: { 10029: VipController },
  models: { vipModel: VipModel },
  loads: { 2950: () => VipProxy.inst().vipLoadDataPush() },
});
