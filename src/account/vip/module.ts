import { App } from '../../core/App';
import { defineModule } from '../../core/module';
import { VipConfig } from './VipConfig';
import { VipConst } from './VipConst';
import { VipController } from './VipController';
import { VipModel } from './VipModel';
import { VipProxy } from './VipProxy';

export default defineModule({
  configs: { VipConfig },
  ctrls: { 10029: VipController },
  models: { vipModel: VipModel },
  loginRequests: { 2950: () => VipProxy.inst().vipLoadDataPush() },
  emitAfterLogin: [VipConst.VIP_UPDATE, VipConst.VIP_GETGIFT],
  reds: { vip: { on: [VipConst.VIP_RED], test: () => App.UserData.vipModel.needRed() } },
  jumps: { 2700: { run: () => App.CtrlMgr.getCtrl(10029)?.open() } },
});
